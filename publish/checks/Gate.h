// Whether a course can be built from a project: asked before every preview and publish.
#pragma once

#include <string>
#include <vector>

#include "document/Project.h"

struct ExamSection {
    std::string Title;
    int Pages = 0;
};
// The sections in the order of the course.
std::vector<ExamSection> sectionsOf(const Project& project);

namespace modPublish {

enum class Mode { Preview, Publish };
enum class Gate { Refused, Open, SaveFirst };

// Refuses, with a warning, a project without pages or with an empty section. Before a publish it asks whether unsaved
// changes are to be saved; a preview asks nothing.
[[nodiscard]] Gate ecCanDoPublishPreview(const Project& project, Mode mode);

}  // namespace modPublish
