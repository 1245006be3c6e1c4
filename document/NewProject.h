// What a new project starts with, in memory and in its folder.
#pragma once

#include <string>

#include "common/ProjectFolders.h"
#include "document/Project.h"

// Empty sections, and the program's settings for new projects.
Project newProject(const std::string& title, int sections);
// The user's own button texts and text colours.
void ResetProjectDefaults(Project& project);

// Copies what the project's system images lack of a folder with a button design.
bool PopulateDefault_Buttons(const ProjectFolders& project, const std::string& source);
// Copies a menu's folder into the project's, which may hold files of the user's.
bool PopulateDefault_Menus(const ProjectFolders& project, const std::string& source);
