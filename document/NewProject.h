// What a new project starts with, in memory and in its folder.
#pragma once

#include <string>

#include "common/ProjectFolders.h"
#include "document/Project.h"

// Empty sections, and the program's settings for new projects.
Project newProject(const std::string& title, int sections);
// The user's own button texts and text colours.
void ResetProjectDefaults(Project& project);

// Copies a folder with a button design over the project's system images.
bool PopulateDefault_Buttons(const ProjectFolders& project, const std::string& source);
// Replaces the project's menu by the one in a folder.
bool PopulateDefault_Menus(const ProjectFolders& project, const std::string& source);
