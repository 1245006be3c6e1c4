// The pictures of a project's design, and the sizes that a course takes from them.
#pragma once

#include <string>
#include <string_view>

#include "platform/files/Files.h"
#include "platform/media/ImageDetails.h"

// The names of a design's background pictures, "" for one that it lacks.
struct BackgroundFiles {
    std::string stTopFile;
    std::string stRepeatFile;
    std::string stBottomFile;
    std::string stTileFile;
    int iTopWidth = 0;  // pixels

    bool operator==(const BackgroundFiles&) const = default;
};

// The frames of a classic course, in pixels.
struct BannerHeights {
    int iTopHeight = 50;
    int iBottomHeight = 80;
    int iCourseWidth = 800;
};

// The widths of a course of the current design, in pixels.
struct PageSizes {
    int iContentWidth = 0;
    int iHalfWidth = 0;
    int iFrameWidth = 0;
    int iWrapperWidth = 0;
};
// They follow the width of the top picture.
PageSizes pageSizes(const BackgroundFiles& backgrounds);

// Some programs drop the mark of double resolution from a picture that they save. One of the size of the program's own
// button of that name has it all the same.
ImageDetails buttonDetails(const std::string& folder, const std::string& name);

namespace modPage {

// The background pictures that a folder of system images holds.
BackgroundFiles Publish_CreatePreview_GetBackgrounds(const std::string& folder);

// A picture that is missing or cannot be measured leaves its default.
BannerHeights gWriteHTML_PAGE_INDEX_GetBannerHeights(const std::string& folder, const BackgroundFiles& backgrounds);

// The background attribute of a classic page, without a blank in front; "" for a design that has none.
std::string gWriteHTML_BodyBackground(const BackgroundFiles& backgrounds);

// A picture of whatever type by its name without the extension: "btn_ok" finds "btn_ok.png". "" without one.
inline std::string Publish_FileExists(const std::string& folder, const std::string& name) {
    return files::firstMatch(folder, name + ".*");
}

}  // namespace modPage

namespace modPage_new {

// What would put a page on the design's background. Nothing calls it: the editor previews a page in the course window.
struct PreviewWrapper {
    std::string stOpen, stClose;
};
PreviewWrapper new_gWriteHTML_PreviewWrapper(const BackgroundFiles& backgrounds);

}  // namespace modPage_new
