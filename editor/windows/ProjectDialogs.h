// The dialogs that ask for a new project, or for the new name of an open one.
//
// The command Save As of a project window:
//
//   const std::optional<ProjectWish> wish = modForms::Show_SaveAs(place.pub_stFile, title);
//   if (!wish) return;
//   … show the progress panel …
//   if (!saveProjectAs(*wish, place, project, panel)) return;
//   … draw the tree, the caption and the status bar again, note the recent file …
#pragma once

#include <optional>

#include "editor/ProjectFolder.h"

namespace modForms {

// Nothing after Cancel. createProject makes what the user asked for.
std::optional<ProjectWish> Show_New();
// For a project of this name and title; saveProjectAs does what the user asked for.
std::optional<ProjectWish> Show_SaveAs(const std::string& name, const std::string& title);

}  // namespace modForms
