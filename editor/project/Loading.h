// Opens projects: everything that happens before a window shows them.
#pragma once

#include <memory>

#include "common/Progress.h"
#include "editor/project/OpenProject.h"

// Each gives nothing when the project cannot be opened; the user has been told why. The project stays busy until its
// window is open.
std::unique_ptr<OpenProject> openNewProject(const ProjectWish& wish);
std::unique_ptr<OpenProject> openProjectFile(const std::string& file, Progress& progress);
