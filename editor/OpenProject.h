// One open project: its document, its place on the disk, and the folders that its window works in.
#pragma once

#include <optional>
#include <string>

#include "common/Progress.h"
#include "common/ProjectFolders.h"
#include "document/Project.h"
#include "document/ProjectFile.h"
#include "platform/Files.h"

struct OpenProject {
    Project project;
    int selected = 0;  // the entry that the course tree shows as selected

    std::string pub_stPath;           // its folder, with the closing backslash
    std::string pub_stFile;           // the name of its file, without the extension
    std::string pub_lFile;            // the file it was opened from; empty for a new project
    bool bCurrentFormatFile = false;  // its own file is a .qx6 file

    ProjectFolders ProjectFolder;
    PublishFolders WorkFolder;        // for previews; empty when no such folder could be made
    PublishFolders AccessWorkFolder;  // for previews of the accessible version

    int slot = -1;                        // its number in the table of project windows
    bool bAutoSaveFailed = false;         // the user knows already
    std::optional<files::Mark> openMark;  // keeps other programs from opening the file meanwhile
};

// Writes the project's own file, or with kFormat52 to 54 an extra one for older versions of the program. True when
// every byte is on the disk; what went wrong the user has been told.
[[nodiscard]] bool saveProject(OpenProject& open, Progress& statusBar, int versionCode = kFormat60);

// The auto-save timer's tick: nothing has changed since.
void setAuto(OpenProject& open);
// Saves a project that has unsaved changes, when the user has paused since the tick before. Of saves that fail in a row
// only the first one is reported.
void Do_AutoSave(OpenProject& open, Progress& statusBar);
