// Paths as text: nothing here looks at the disk.
#pragma once

#include <string>

namespace modMain {

// Up to and including the last backslash; a path without one comes back unchanged.
std::string GetFolderOfPath(const std::string& path);
// What stands behind the last backslash.
std::string GetFileNameOfPath(const std::string& path);
// Keeps the folder of a chosen file for the next dialog of its kind.
void DoImageFlashSelect_SetPath(const std::string& fileName, const std::string& fullName, std::string& folder);

}  // namespace modMain

namespace modFolder {

// With a closing backslash; an empty path stays empty.
std::string QualifyPath(const std::string& path);
// Without one closing backslash.
std::string UnqualifyPath(const std::string& path);
// Whether the path names a drive, with or without its backslash.
bool IsLogicalDrive(const std::string& path);
// The folder where a folder dialog starts.
std::string FixFolderPath(const std::string& path);

}  // namespace modFolder
