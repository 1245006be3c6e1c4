// The home page of a classic course in its two menu styles, and the page that its open input pages print from.
#pragma once

#include <vector>

#include "output/Lines.h"
#include "publish/course/Sections.h"

namespace modPage {

// The front-page text beside a table of the sections.
Lines gWriteHTML_PAGE_MENU_TRADITIONAL(const std::vector<SectionEntry>& sections, const CourseBuild& course);
// The interactive menu. It names menu.css and a behaviour file in its own folder, and the sheets of the current design.
Lines gWriteHTML_PAGE_MENU(const CourseBuild& course);
Lines gWriteHTML_PAGE_MENU_CSS();

// Empty; an open input page fills it.
Lines gWriteHTML_PAGE_PRINTABLE();

}  // namespace modPage
