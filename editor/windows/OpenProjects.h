// The commands that open projects, each in a window of its own. The frame's menu, the project windows' menus and the
// command line all end here.
#pragma once

#include <string>

#include "platform/Questions.h"

namespace modForms {

// Asks for the name and the place of a new project and opens it.
void DoNew();
// Asks for a project file and opens it; so does the import, for a file of version 4.
void ShowOpenDialog(questions::FileDialog& CD);
void FileOpen(questions::FileDialog& CD);
// Opens a .qx6, .qx5 or .qx4 file; any other name does nothing.
void OpenFile(const std::string& file);

}  // namespace modForms

namespace modRecent {

// Opens the project of an entry "<folder>|<name>".
void GetRecentFiles_PathFile(const std::string& entry);

}  // namespace modRecent
