// The home page of a course of the current design, in each of the three menu styles.
#pragma once

#include "output/Lines.h"
#include "pagetypes/CoursePage.h"

namespace modPage_new {

// The front-page text beside a list of the sections.
Lines gWriteHTML_PAGE_MENU(const CourseBuild& course);
// The sections on the left, and on the right the description of the one under the pointer. It names a behaviour file
// in its own folder.
Lines new_gWriteHTML_PAGE_MENU_Interactive(const CourseBuild& course);
// The menu of the project's own package in images\menu.
Lines new_gWriteHTML_PAGE_MENU_Flash(const CourseBuild& course);

}  // namespace modPage_new
