// What the index page tells the course's scripts: the sections, the scoring, and the files worth loading early.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "output/Lines.h"
#include "publish/Builder.h"
#include "publish/course/Sections.h"

// What holds for a section's launch page, or with section 0 for the course index.
ScoringSettings scoringOf(const BuildOrder& order, int section);

struct JSResource {
    std::string_view Folder;  // from the root of the course
    std::string_view FileName;
    std::string_view Type;  // "script" or "img"
};

namespace modSpeedUp {

// Each name is listed once.
void gJSResource_Add(std::vector<JSResource>& list, const JSResource& resource);
// What the templates that the project uses will load.
std::vector<JSResource> gJSResource_OfPages(const Project& project);
// As an array of the script language.
std::string gJSResource_Compile(const std::vector<JSResource>& list);

}  // namespace modSpeedUp

namespace modPage_new {

// The elements of the array `course`.
Lines new_gWriteHTML_JSCOURSE(std::span<const SectionEntry> sections, const ProjectHeader& header,
                              const PublishSettings& settings, const ScoringSettings& scoring);

}  // namespace modPage_new
