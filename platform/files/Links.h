// Symbolic links, which the other file functions follow without a word.
#pragma once

#include <string>
#include <string_view>

#include "platform/files/Files.h"

namespace files {

// Where the last name of a path leads, as a program path, whether anything is there or not. "" when it is no link.
std::string linkTarget(std::string_view path);
// Removes the links in a folder and its subfolders that lead out of it, never what they lead to. Afterwards nothing
// that is written into the folder lands elsewhere. Ends at the first failure.
Outcome removeLinksOutOf(std::string_view folder);

// Whether a folder is this user's own and closed to all others. A link to one is not.
bool isPrivateFolder(std::string_view path);

// Whether both paths lead to one file that exists, through whatever links.
bool isSameFile(std::string_view one, std::string_view other);

}  // namespace files
