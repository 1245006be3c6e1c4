// The files that links in rich text include in a course: they travel with the project.
#pragma once

#include <string>

// The kind of link that includes a file, as a rich-text box names it.
inline constexpr int kIncludeLink = 0;

// For the panels, and for the dialogs: both copy the file into the project's folder of included files, unless a file of
// its name is there, and tell the user when it is not there afterwards. A path without a file name is nothing to do.
void checkformedia(const std::string& fullPath, const std::string& folder);
namespace modPage_new {
void gcheckformedia(const std::string& fullPath, const std::string& folder);
}
