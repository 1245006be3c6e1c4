// Saves projects as files and opens them again. What goes wrong is told to the user here.
#pragma once

#include <string>

#include "common/Progress.h"
#include "document/Project.h"
#include "platform/files/KnownFile.h"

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
// `bVersion6` is whether the project's own file is a .qx6 file. While it is not, an ordinary save asks first, and then
// the .qx6 file takes the place of the .qx5 file. `path` comes without an extension and gets the one that was written.
//
// True means that every byte is on the disk; after an ordinary save the caller clears the mark of unsaved changes.
// Until then every old file stays as it was. Of the project, only a missing cookie stamp is filled.
//
// `known`, here and below, then knows the file by what was written or read.
[[nodiscard]] bool HardDisk_FileSave(int versionCode, bool& bVersion6, std::string& path, files::KnownFile& known,
                                     Project& project, Progress& statusBar);

// Reads a .qx5 or .qx6 file and repairs what its links have lost; a repaired project has unsaved changes. When
// text went in the repair, the user is told, and a copy of the file as it was stays beside it. After a failure
// `project` is as it was.
[[nodiscard]] bool HardDisk_FileGet(const std::string& path, files::KnownFile& known, Project& project);

}  // namespace modHardDisk
