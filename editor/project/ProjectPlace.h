// Gives a project its folder on the disk: when it is new, when it is saved under another name, when it is opened. What
// goes wrong is told to the user here, once; missing system files are for the windows to list.
#pragma once

#include <string>

#include "common/Progress.h"
#include "document/ProjectStorage.h"

// What the user asks for in the dialogs "New Project" and "Save As".
struct ProjectWish {
    std::string location;  // the folder that the project's own folder comes to lie in
    std::string name;
    std::string title;
    int sections = 0;
};

// The entry that the user must change first, after he was told why.
enum class Refused { Nothing, Name, Location, Title };
Refused checkNewProject(const ProjectWish& wish);
// Offers to make the location when it is missing.
Refused checkSaveAs(const ProjectWish& wish);

// Makes a project with its folder, the user's default buttons, the starter menu and the first project file. True when
// all of it is on the disk; `place` and `project` are then those of the new project.
[[nodiscard]] bool createProject(const ProjectWish& wish, ProjectPlace& place, Project& project);

// Copies the project with its media into a folder of its own, and goes on there: `place` leads to the copy, and nothing
// is unsaved. Otherwise `place` and the project are as they were, and no part of a copy remains. Events run meanwhile.
[[nodiscard]] bool saveProjectAs(const ProjectWish& wish, ProjectPlace& place, Project& project, Progress& progress);

// Completes the folder of a project that was opened: its subfolders and system files.
void SetupProjectFolders(ProjectPlace& place);
