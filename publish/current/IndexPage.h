// The window of a course of the current design: banner, buttons, and the frame that shows one page after the other.
#pragma once

#include <span>

#include "output/Lines.h"
#include "publish/Builder.h"
#include "publish/course/Sections.h"

namespace modPage_new {

// With section 0 the course index, in the root. Otherwise the page that launches this section as a course of its own,
// from the section's folder; `sections` then holds it alone. No build asks for `bAccessPublishing`, which adds a
// settings button: the accessible course is a version of its own.
Lines new_gWriteHTML_PAGE_INDEX(int section, std::span<const SectionEntry> sections, const CourseBuild& course,
                                const BuildOrder& order, bool bAccessPublishing = false);

}  // namespace modPage_new
