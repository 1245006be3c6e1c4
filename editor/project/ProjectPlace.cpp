#include "editor/project/ProjectPlace.h"

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "catalogue/DesignFiles.h"
#include "catalogue/Resources.h"
#include "common/FileServices.h"
#include "common/InputChecks.h"
#include "common/LinkedFolders.h"
#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "designs/Backgrounds.h"
#include "designs/Packages.h"
#include "document/NewProject.h"
#include "document/PageIndex.h"
#include "document/ProjectFile.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/files/NewFolder.h"

namespace {

using Names = std::vector<std::string>;

// The program keeps packages and backups in a folder of this name, beside the projects.
const std::string kOwnFolder = "_KQ_Resources";

bool isProjectName(const std::string& name) {
    if (text::equalIgnoringCase(modFolder::UnqualifyPath(text::trim(name)), kOwnFolder)) {
        modVorl::ShowWarning("Can not call your project " + kOwnFolder + "\\.");
        return false;
    }
    return modCheck::gCheckTextEntry(name, "Project Name");
}

bool holdsProject(const std::string& folder) {
    return !files::firstMatch(folder, "*.qx6").empty() || !files::firstMatch(folder, "*.qx5").empty();
}

// A folder that the user made for the project, named like it, is taken as it is.
std::string folderOfNew(const ProjectWish& wish) {
    const std::string location = modFolder::QualifyPath(wish.location);
    const bool isItsOwn = location.ends_with("\\" + wish.name + "\\") && !holdsProject(location);
    return isItsOwn ? location : location + wish.name;
}

// --- Steps, which raise an error -----------------------------------------------------------------------------------

void makeFolders(const ProjectFolders& folders) {
    for (const std::string& folder :
         {folders.IncludedFiles, folders.ImagesSystem, folders.ImagesUser, folders.Publish}) {
        files::createFolders(folder).orThrow();
    }
}

// Nothing when the source is gone: then the project's texts are all that is left to save.
void copyContent(const std::string& source, const std::string& target, Progress& progress) {
    if (!files::folderExists(source)) return;
    files::copyFolder(source, target, [&] { progress.letEventsRun(); }).orThrow();
}

// Copies the system files that the project lacks. Those that the program lacks too are noted.
void populateResources(const ProjectFolders& folders, Names& missing) {
    const std::string system = program().gstAppPath + "system\\";
    for (const ResourceEntry& entry : garrResources) {
        if (!nameIn(folders.ImagesSystem, entry).empty()) continue;
        const std::string name = nameIn(system, entry);
        if (!name.empty()) {
            files::copyFile(system + name, folders.ImagesSystem + name, files::Existing::Keep).orThrow();
        } else if (entry.iCode != kBackgroundTile) {
            missing.push_back(files::shown(system + std::string(entry.stFile)));
        }
    }
}

// The title of the project as it lies on the disk, where that can be read; `title` may have been typed since.
std::string titleInFile(const ProjectPlace& place, const std::string& title) {
    try {
        return readProject(files::read(place.file()), {}).arrPageIndex[0].Title;
    } catch (const std::exception&) {
        return text::trim(title);
    }
}

// --- Steps that tell the user themselves ---------------------------------------------------------------------------

// Whether a course has buttons, if not all. The optional pictures tell nothing: every project gets some of them.
bool holdsButtons(const std::string& folder) {
    return std::ranges::any_of(garrDesignFiles, [&](const DesignFileEntry& entry) {
        return !entry.bOptional && files::exists(folder + std::string(entry.stFile));
    });
}

// Gives the project what it lacks of the default buttons and menu, unless it brought its own.
bool populateDefaults(const ProjectFolders& folders, bool hasButtons, Names& missing) {
    const auto add = [&](auto populate, const std::string& source) {
        if (files::folderExists(source)) return populate(folders, source);
        missing.push_back(files::shown(source));
        return true;
    };
    const bool hasMenu = !files::list(folders.Images + "menu").empty();
    return (hasButtons || add(PopulateDefault_Buttons, program().gstDesignButtons)) &&
           (hasMenu || add(PopulateDefault_Menus, program().gstAppPath + "menus\\starter\\"));
}

bool populateBackgrounds(const ProjectFolders& folders) {
    const std::string global = globalBackgroundsFolder();
    return !holdsBackgrounds(global) || swapPackage(PackageKind::Backgrounds, folders.ImagesSystem, global);
}

bool writeFirstFile(ProjectPlace& place, Project& project) {
    Progress silent;
    return modHardDisk::HardDisk_FileSave(kFormat60, place, project, silent);
}

// Steps that tell the user why they failed.
template <class Steps>
bool succeeded(const std::string& failed, Steps&& steps) {
    try {
        return steps();
    } catch (const RuntimeError& error) {
        modVorl::ShowWarning(failed + "\r\r" + error.what());
        return false;
    }
}

// Makes the folders of a project and lets `fill` do the rest. Only one that the user made himself has its name before
// all of it is there.
template <class Fill>
bool inNewFolder(const std::string& folder, const std::string& failed, Fill&& fill) {
    return succeeded(failed, [&] {
        std::optional<NewFolder> made;
        if (!files::folderExists(folder)) made.emplace(folder);
        const ProjectFolders folders = projectFolders(made ? made->draft() : folder);
        makeFolders(folders);
        if (!fill(folders)) return false;
        if (made) made->commit().orThrow();
        return true;
    });
}

}  // namespace

Refused checkNewProject(const ProjectWish& wish) {
    if (!isProjectName(wish.name)) return Refused::Name;
    if (!modCheck::gCheckTextEntry(wish.location, "Project Location")) return Refused::Location;
    if (!modCheck::gCheckFolderExists(wish.location, true)) return Refused::Location;
    if (files::folderExists(files::joined(wish.location, wish.name))) {
        modVorl::ShowWarning("This Project already exists.");
        return Refused::Name;
    }
    return modCheck::gCheckTextEntry(wish.title, "Project Title") ? Refused::Nothing : Refused::Title;
}

Refused checkSaveAs(const ProjectWish& wish) {
    if (!isProjectName(wish.name)) return Refused::Name;
    if (!modCheck::gCheckTextEntry(wish.location, "Project Location")) return Refused::Location;
    if (files::folderExists(files::joined(wish.location, wish.name))) {
        modVorl::ShowWarning("This project already exists, please try another Project Name.");
        return Refused::Name;
    }
    if (files::folderExists(wish.location)) return Refused::Nothing;
    const bool made =
        questions::confirm("The chosen folder does not exist do you want to create it?", "Destination Path") &&
        modSetup::CreateFolder(wish.location, "Could not create folder at");
    return made ? Refused::Nothing : Refused::Location;
}

bool createProject(const ProjectWish& wish, ProjectPlace& place, Project& project) {
    if (checkNewProject(wish) != Refused::Nothing) return false;
    const std::string folder = folderOfNew(wish), failed = "The project was not created.";
    if (!checkNoLinkedFolders(projectFolders(folder), failed)) return false;
    Project created = newProject(wish.title, wish.sections);
    ProjectPlace there;
    const bool made = inNewFolder(folder, failed, [&](const ProjectFolders& folders) {
        there = {folders.Root, wish.name};
        // Pictures that were prepared here, or are left of a first try on a full disk, are completed.
        const bool hasButtons = files::exists(folders.ImagesSystem + "buttons.ini") &&
                                missingFiles(PackageKind::Buttons, folders.ImagesSystem).required.empty();
        const bool hasBackgrounds = !filesOf(PackageKind::Backgrounds, folders.ImagesSystem).empty();
        if (!populateDefaults(folders, hasButtons, there.missing)) return false;
        if (!hasBackgrounds && !populateBackgrounds(folders)) return false;
        populateResources(folders, there.missing);
        return writeFirstFile(there, created);
    });
    if (!made) return false;
    MarkChanged(created, kWholeProject);
    ClearChanged(created);
    project = std::move(created);
    place = std::move(there);
    place.pub_stPath = modFolder::QualifyPath(folder);
    return true;
}

bool saveProjectAs(const ProjectWish& wish, ProjectPlace& place, Project& project, Progress& progress) {
    const std::string failed = "The project was not saved as \"" + wish.name + "\". It stays where it was.";
    const ProjectFolders from = projectFolders(place.pub_stPath);
    if (!checkNoLinkedFolders(from, failed) || checkSaveAs(wish) != Refused::Nothing) return false;
    const auto show = [&](const std::string& step) {
        progress.text("Save As..." + step);
        progress.step();
    };
    progress.setMaximum(10);
    show("");
    const std::string folder = files::joined(wish.location, wish.name), title = project.arrPageIndex[0].Title;
    const std::string stamp = project.recProject.stCookieExtra;
    ProjectPlace there;
    bool hadFiles = true;
    const bool made = inNewFolder(folder, failed, [&](const ProjectFolders& to) {
        there = {to.Root, wish.name};
        show(" Finished Building New File Structure");
        show(" Copying User Images");
        copyContent(from.ImagesUser, to.ImagesUser, progress);
        show(" Copying System Images");
        copyContent(from.ImagesSystem, to.ImagesSystem, progress);
        copyContent(from.Images + "menu", to.Images + "menu", progress);
        show(" Copying Include Files");
        copyContent(from.IncludedFiles, to.IncludedFiles, progress);
        hadFiles = files::folderExists(from.Root);  // before the copy takes its place
        if (!populateDefaults(to, holdsButtons(to.ImagesSystem), there.missing)) return false;
        populateResources(to, there.missing);

        show(" Creating new project file");
        if (!wish.title.empty()) project.arrPageIndex[0].Title = wish.title;
        // The file gets a stamp of its own: courses of one stamp show each other what learners typed.
        if (text::trim(project.arrPageIndex[0].Title) != titleInFile(place, title)) {
            project.recProject.stCookieExtra.clear();
        }
        return writeFirstFile(there, project);
    });
    if (!made) {
        project.arrPageIndex[0].Title = title;
        project.recProject.stCookieExtra = stamp;
        return false;
    }
    if (project.arrPageIndex[0].Title != title) MarkChanged(project, 0);
    ClearChanged(project);
    place = std::move(there);
    place.pub_stPath = modFolder::QualifyPath(folder);
    show(" Finishing");
    if (!hadFiles) {
        modVorl::ShowWarning("The project was saved without its pictures and other files, since " +
                             files::shown(from.Root) + " is missing.");
    }
    return true;
}

void SetupProjectFolders(ProjectPlace& place) {
    succeeded("The folder of this project could not be completed.", [&] {
        const ProjectFolders folders = projectFolders(place.pub_stPath);
        makeFolders(folders);
        populateResources(folders, place.missing);
        return true;
    });
}
