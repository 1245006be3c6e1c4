// What the Sections, Pages and popup menus do with the selected entry of a project. The window shows the project again
// afterwards.
#pragma once

#include "document/Structure.h"
#include "editor/project/OpenProject.h"

void Menus_Section_Add(OpenProject& open, Place place);
void Menus_Page_Add(OpenProject& open, const PageTemplate& pageTemplate, Place place);

// Both ask first. Cut fills the page clipboard.
void Menus_PageSection_Delete(OpenProject& open);
void Menus_PageSection_Cut(OpenProject& open);
void Menus_PageSection_Copy(const OpenProject& open);
void Menus_PageSection_Paste(OpenProject& open, Place place, Progress& progress);

// Gives the selected entry another title.
void renameSelected(OpenProject& open, const std::string& title);

enum class SectionsDisplay { OpenAll, CloseAll, Swap };
void ExpandSections(Project& project, SectionsDisplay display);
