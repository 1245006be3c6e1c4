// The style sheets in the root of a course.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "output/DesignPictures.h"
#include "output/Lines.h"
#include "output/converter/FontTags.h"

struct ProjectHeader;

// Colours that a learner may choose in place of the design's.
struct ColourScheme {
    std::string_view file;
    std::string_view background;
    std::string_view text;
};
inline constexpr std::array<ColourScheme, 6> kColourSchemes{{{"generic.css", "Window", "WindowText"},
                                                             {"generic-invert.css", "#000000", "#FFFFFF"},
                                                             {"generic-orangePurple.css", "#990099", "#FFBF55"},
                                                             {"generic-redBlue.css", "#0000FF", "#FF0000"},
                                                             {"generic-yellow.css", "#FFFF99", "#000000"},
                                                             {"generic-yellowBlack.css", "#000000", "#FFFF99"}}};

struct StyleSheet {
    std::string_view file;
    Lines lines;
};

namespace modAccessFiles {

// The eleven sheets of the current design. `colours` are those of the course's texts.
std::vector<StyleSheet> gHTML_STYLE_FILES(const ProjectHeader& header, const BackgroundFiles& backgrounds,
                                          const BannerHeights& heights, const Records<ColourClass>& colours);
// The six of the accessible version, one for each colour scheme.
std::vector<StyleSheet> gHTML_STYLE_GENERIC();

// The rules that show a design's pictures of double resolution in the size that they are drawn for. All others have
// their own. `folder` is that of the course's system pictures.
Lines sizesOfSharpPictures(const std::string& folder);

Lines gHTML_GENERIC_CSS(const ColourScheme& scheme);
Lines gHTML_STRUCTURE_CSS();
Lines gHTML_STANDARD_CSS(const BackgroundFiles& backgrounds);

}  // namespace modAccessFiles

namespace modPage {

// module.css: the course font and the colours of the titles, for pages that link no sheet of the current design.
Lines gWriteHTML_PAGE_MODULE(const ProjectHeader& header);

}  // namespace modPage
