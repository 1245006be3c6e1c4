// loadLowerPage, the function of a frameset's controller that fills the cells of lower.htm with buttons.
#pragma once

#include "output/Lines.h"
#include "pagetypes/CoursePage.h"

// For the course index, in the project's words.
Lines courseButtonBar(const CourseBuild& course);
// For a section that is a course of its own, and so has no menu.
Lines sectionButtonBar(const CourseBuild& course);
