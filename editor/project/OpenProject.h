// One open project: its document, its place on the disk, and the folders that its window works in.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "common/ProjectFolders.h"
#include "document/Project.h"
#include "editor/project/ProjectPlace.h"
#include "editor/words/find/SearchMemory.h"
#include "platform/files/RequiredFolder.h"

class WebCopies;

// From its making to its end it has a slot in the table of project windows.
struct OpenProject : ProjectPlace {
    OpenProject();
    ~OpenProject();
    OpenProject(const OpenProject&) = delete;

    Project project;
    int selected = 0;  // the entry that the course tree shows as selected

    ProjectFolders ProjectFolder;
    PublishFolders WorkFolder;             // for previews; both are empty when no such folder could be made
    PublishFolders AccessWorkFolder;       // for previews of the accessible version
    std::unique_ptr<WebCopies> webCopies;  // for its builds; null where nothing is converted

    Project itemClipboard;  // the item that was copied last, of each template
    // Where the next file dialogs open; empty for the project's user images.
    std::string stLastMediaFolder, stLastAudioFolder;
    SearchMemory searches;

    int slot = -1;                 // names its window
    std::string stNotSaved;        // why the last save was none; empty after one that succeeded
    bool bAutoSavePutOff = false;  // a round has passed since the last save, while the user was typing
    std::optional<files::RequiredFolder> requiredFolder;  // the project's
};

// Before anything is written to a working folder or deleted there: the machine may have cleaned the session's folder
// away meanwhile. When the session gets another one, those of all open projects move there, and start empty.
void keepWorkFolders();
// From now on the project can be edited only. Tells the user so.
void giveUpWorkFolders(OpenProject& open);

// For this program, the project's folder is required from now on. For others, the files of either format are marked,
// since they are one project: false when another program has it open. A file that cannot be marked (read only, say)
// counts as free.
bool markAsOpen(OpenProject& open);
