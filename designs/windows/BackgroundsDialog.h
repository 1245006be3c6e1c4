// The backgrounds of a course's pages: a package, or the user's own pictures.
#pragma once

#include <string>

namespace modForms {

// Edits those in the folder, a project's or the program-wide one. True when they were changed.
bool Show_Backgrounds(bool global, const std::string& path);

}  // namespace modForms
