// The dialogs that ask for a new project, or for the new name of an open one.
#pragma once

#include <optional>

#include "editor/project/ProjectPlace.h"

namespace modForms {

// Nothing after Cancel. createProject makes what the user asked for.
std::optional<ProjectWish> Show_New();
// For a project of this name and title; saveProjectAs does what the user asked for.
std::optional<ProjectWish> Show_SaveAs(const std::string& name, const std::string& title);
// Lists the system files that a project's folder lacks, if any.
void ShowMissing(const ProjectPlace& place);

}  // namespace modForms
