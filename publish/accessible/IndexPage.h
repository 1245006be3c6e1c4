// The outer page of the accessible version: colour schemes, links to step through the course, and the frame of its
// pages.
#pragma once

#include <vector>

#include "output/Lines.h"
#include "publish/course/Sections.h"

namespace modPage {

Lines gWriteHTML_PAGE_INDEX2(const std::vector<SectionEntry>& sections, const CourseBuild& course);

}  // namespace modPage
