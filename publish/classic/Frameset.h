// The outer pages of a classic course: a frameset of banner, page and buttons, with the controller in its head.
#pragma once

#include <vector>

#include "output/Lines.h"
#include "publish/Builder.h"
#include "publish/course/Sections.h"

// `questions` count to the score, unless the order's scoring knows better.
namespace modPage {

// The course index, in the root.
Lines gWriteHTML_PAGE_INDEX(const std::vector<SectionEntry>& sections, const CourseBuild& course,
                            const BuildOrder& order, int questions);
// Launches one section as a course of its own, from its folder. The accessible version has these pages too.
Lines gWriteHTML_SCOFILE(const SectionEntry& section, const CourseBuild& course, const BuildOrder& order,
                         int questions);

}  // namespace modPage
