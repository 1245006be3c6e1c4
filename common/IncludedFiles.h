// The files that links in rich text include in a course: they travel with the project.
#pragma once

#include <string>

#include "platform/Files.h"

// The kind of link that includes a file, as a rich-text box names it.
inline constexpr int kIncludeLink = 0;

// Copies the file into the project's folder of included files, unless a file of its name is there. A path without a
// file name is nothing to do.
files::Outcome includeFile(const std::string& fullPath, const std::string& folder);

// The same for the panels, and for the dialogs: both tell the user when the file is not there afterwards.
void checkformedia(const std::string& fullPath, const std::string& folder);
namespace modPage_new {
void gcheckformedia(const std::string& fullPath, const std::string& folder);
}
