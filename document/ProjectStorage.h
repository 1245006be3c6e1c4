// Saves projects as files and opens them again. What goes wrong is told to the user here.
#pragma once

#include <list>
#include <string>
#include <vector>

#include "common/Progress.h"
#include "document/Project.h"
#include "platform/files/KnownFile.h"

// Where an open project stands.
struct ProjectPlace {
    std::string pub_stPath;            // its folder, with a closing backslash
    std::string pub_stFile;            // the name of its file, without the extension
    bool bCurrentFormatFile = true;    // whether that is a .qx6 file
    files::KnownFile known;            // that file, as it was opened or saved here
    std::list<files::Mark> openMarks;  // tell other programs that the project is open
    std::vector<std::string> missing;  // system files that its folder should hold and that the program lacks too

    std::string file() const { return pub_stPath + pub_stFile + (bCurrentFormatFile ? ".qx6" : ".qx5"); }
};

namespace modVersion6 {

// Asks before a project of the older format (.qx5) becomes one of the current format (.qx6).
bool gConfirmVersion6_Save();

}  // namespace modVersion6

namespace modHardDisk {

// Asks when a .qx5 or .qx6 file stands there: it may be the newer one, or another project.
bool mayReplace(const std::string& path, const std::string& title);

// Writes the project beside its folder's other files: kFormat60 is the ordinary save, kFormat52 to 54 write an extra
// .qx5 file for older versions of the program and leave the .qx6 file alone.
//
// While the project's own file is not a .qx6 file, an ordinary save asks first, and then the .qx6 file takes the place
// of the .qx5 file.
//
// True means that every byte is on the disk; after an ordinary save the caller clears the mark of unsaved changes.
// Until then every old file stays as it was. Of the project, only a missing cookie stamp is filled.
//
// The place's marks go directly before a file is replaced; the caller sets them again.
[[nodiscard]] bool HardDisk_FileSave(int versionCode, ProjectPlace& place, Project& project, Progress& statusBar);

// Reads a .qx5 or .qx6 file and repairs what its links have lost; a repaired project has unsaved changes. When
// text went in the repair, the user is told, and a copy of the file as it was stays beside it. After a failure
// `project` is as it was. `known` then knows the file by what was read.
[[nodiscard]] bool HardDisk_FileGet(const std::string& path, files::KnownFile& known, Project& project);

}  // namespace modHardDisk
