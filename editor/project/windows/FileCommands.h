// The commands that open projects, each in a window of its own. The frame's menu, the project windows' menus and the
// command line all end here.
#pragma once

#include <string>

namespace modForms {

// The commands New Project, Open Project and Import Version 4 Course, with their dialogs.
void DoNew();
void ShowOpenDialog();
void FileOpen();
// Opens a .qx6, .qx5 or .qx4 file, or brings its window to the front. Any other file is refused; "" does nothing.
void OpenFile(const std::string& file);

}  // namespace modForms
