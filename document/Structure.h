// What the designer does with the course tree: adding, deleting, copying and pasting sections and pages. Every page
// stays in a section, and every record with its page.
#pragma once

#include <string>

#include "catalogue/PageTemplates.h"
#include "common/Progress.h"
#include "common/ProjectFolders.h"
#include "document/Project.h"

enum class Place { Before, After };

// What a window does next: draws the tree again and shows the selected entry.
struct StructureEdit {
    int selected = 0;
    int newSection = 0;  // a section that came in, which needs its folder; 0 for none
};

// `selected` is the entry beside which the new one comes to stand. With the root it is the first section, or the first
// page of the first section; a page makes that section when there is none.
StructureEdit addSection(Project& project, int selected, Place place);
StructureEdit addPage(Project& project, const PageTemplate& pageTemplate, int selected, Place place);

// Deletes a page, or a section with its pages; returns the entry to select.
int deleteEntry(Project& project, int entry);

// The page clipboard, one for the whole program. Its entry 0 is empty; behind it stands one page, or one section with
// its pages. It outlives the project that they come from, whose folder stands beside it.
inline Project garrClip;
inline std::string gstClipSourceFolder;

// Copies the entry, a section with its pages. The root leaves the clipboard as it is.
void copyEntry(const Project& project, int entry, const std::string& projectFolder);
// Before a paste into another project: brings the files that the pages name. A missing file is passed over, as is a
// name that leads out of its folder, and a file that is there already stays. When their whole project is missing, the
// user is told what that costs.
void pasteUserFiles(const ProjectFolders& project, Progress& progress);
// Pages go beside the selected entry, a section beside the section around it.
StructureEdit pasteClipboard(Project& project, int selected, Place place);
