// The titles of courses, sections and pages, and the logo beside them.
#pragma once

#include <string>
#include <string_view>

#include "output/Lines.h"
#include "output/PageImages.h"
#include "output/PublishSettings.h"

struct ProjectHeader;

namespace modPage {

// The title of a classic page, and the project's logo when it has one. `width` is the page's, in pixels.
void gWriteHTML_DoPageTitles(Lines& lines, std::string_view title, const ProjectHeader& header, LogoSize logo,
                             int width);
// The logo in the upper right corner of a page or a menu.
void writeLogo(Lines& lines, const ProjectHeader& header, LogoSize logo, int width);

}  // namespace modPage

namespace modPage_new {

// The two titles of a page of the current design: the section's and its own.
void new_gWriteHTML_TitleHolders(Lines& lines, std::string_view title, std::string_view pageTitle);
// The same with the page's place in its section, which only the editor shows.
void new_gWriteHTML_TitleHolders(Lines& lines, std::string_view title, std::string_view pageTitle, int page, int pages,
                                 const PublishSettings& settings);

}  // namespace modPage_new

namespace modJS {

// A section's title for a double-quoted script string; a section without one goes by its number.
std::string gWriteHTML_PAGE_INDEX_GetSection(std::string_view title, int section);

}  // namespace modJS
