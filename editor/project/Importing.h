// The steps around the import of a project of version 4. The old file itself cannot be read, so nothing calls those
// that would follow the reading.
#pragma once

#include <string>

#include "common/ProjectFolders.h"

namespace modForms {

// Whether the chosen name is that of a version 4 file that exists. The user is told when not.
[[nodiscard]] bool ImportOLD_CheckFiles(const std::string& file);

}  // namespace modForms

// A free folder for the project among the user's others, with a closing backslash. It is not made.
std::string folderOfImported(const std::string& name);

// Copies the user images and included files from beside the old file; files that the project has already stay. False
// when one is not there afterwards, which the user is told.
[[nodiscard]] bool transferRes(const std::string& oldFile, const MediaFolders& project);
