// The home page of the accessible version, and its glossary, which is one table.
#pragma once

#include "output/Lines.h"
#include "pagetypes/CoursePage.h"

namespace modPage {

// The same for every menu style.
Lines gWriteHTML_PAGE_MENU2(const CourseBuild& course);
Lines gWriteHTML_PAGE_GLOSSARY2(const Project& project);

}  // namespace modPage
