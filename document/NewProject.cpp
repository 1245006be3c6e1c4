#include "document/NewProject.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/LinkedFolders.h"
#include "common/ProgramSettings.h"

namespace {

const std::string kFolderFailed = "Could not create folder at";

}  // namespace

Project newProject(const std::string& title, int sections) {
    Project project;
    project.arrPageIndex.append({.Title = title, .Expanded = kTrue});
    for (int i = 1; i <= sections; ++i) {
        project.arrPageIndex.append({.Title = "Section " + std::to_string(i), .Kind = SECTION_ENTRY});
    }
    project.recProject.CourseFont = program().grecDefaultFont;
    project.recProject.iDesign = program().giDesign;
    project.recProject.iBookmarking = program().giBookmark;
    project.recProject.bSectionMove = flag(program().gbSectionMove);
    ResetProjectDefaults(project);
    return project;
}

void ResetProjectDefaults(Project& project) {
    const modAccessFiles::Defaults defaults = modAccessFiles::gRegistry_GetHTML_Labels();
    project.recButtonTexts = defaults.texts;
    project.recProject.lngColour1 = defaults.colours[0];
    project.recProject.lngColour2 = defaults.colours[1];
    project.recProject.lngColour3 = defaults.colours[2];
    project.recProject.lngColour4 = defaults.colours[3];
}

bool PopulateDefault_Buttons(const ProjectFolders& project, const std::string& source) {
    return std::ranges::all_of(files::list(source), [&](const files::Entry& entry) {
        const std::string file = files::joined(source, entry.name);
        return checkNoLinkOut(file, "The buttons were not copied.") &&
               modMain::CopyFileShell(file, project.ImagesSystem + entry.name, false);
    });
}

bool PopulateDefault_Menus(const ProjectFolders& project, const std::string& source) {
    return modFileMan::apiFolderCopy(source, project.Images + "menu", kFolderFailed);
}
