#include "editor/project/Loading.h"

#include <algorithm>
#include <array>

#include "common/LinkedFolders.h"
#include "common/Paths.h"
#include "common/Reporter.h"
#include "common/SessionFolders.h"
#include "document/ProjectStorage.h"
#include "document/UserFiles.h"
#include "editor/project/SectionFolders.h"
#include "editor/project/Upgrade.h"
#include "editor/project/WindowSlots.h"
#include "editor/tree/TreeCommands.h"
#include "platform/Text.h"
#include "platform/files/Links.h"
#include "platform/files/SafeFolder.h"

namespace {

const std::string kNotOpened = "The project was not opened.";

// Only a whole name is found in every letter case. The folder may be reached through a link.
bool isSameProject(const ProjectPlace& one, const ProjectPlace& other) {
    return std::ranges::any_of(std::array{".qx6", ".qx5"}, [&](const char* ending) {
        const std::string first = one.pub_stPath + one.pub_stFile + ending;
        const std::string second = other.pub_stPath + other.pub_stFile + ending;
        return files::toMachine(first) == files::toMachine(second) || files::isSameFile(first, second);
    });
}

bool isInOtherWindow(const OpenProject& open) {
    return std::ranges::any_of(openProjects(),
                               [&](const OpenProject* other) { return other != &open && isSameProject(*other, open); });
}

bool refuseSecondOpening(const std::string& where = "") {
    modVorl::ShowWarning("This project is already open." + where);
    return false;
}

// A save replaces the project's namesake of either format, and a catalogue carries it.
bool checkNoLinkedNamesake(const OpenProject& open, const std::string& file) {
    for (const char* ending : {".qx6", ".qx5"}) {
        const std::string namesake = open.pub_stPath + open.pub_stFile + ending, target = files::linkTarget(namesake);
        if (target.empty() || files::toMachine(namesake) == files::toMachine(file)) continue;
        modVorl::ShowWarning(kNotOpened + "\r\r" + files::shown(namesake) + " is a link to " + files::shown(target) +
                             ", which a save would replace. Remove the link.");
        return false;
    }
    return true;
}

bool LoadLFile(OpenProject& open, const std::string& file, Progress& progress) {
    if (text::endsWithIgnoringCase(file, ".qx4")) {
        modVorl::ShowWarning("This file cannot be read: projects of version 4 are not supported.");
        return false;
    }
    if (isInOtherWindow(open)) return refuseSecondOpening();
    // Before the file is read: nobody saves it from now on.
    if (!markAsOpen(open)) return refuseSecondOpening("\r\rAnother running Brisa has it open.");
    if (!checkNoLinkedFolders(projectFolders(open.pub_stPath), kNotOpened)) return false;
    putBackFolders(projectFolders(open.pub_stPath).Images);
    if (!checkNoLinkedNamesake(open, file)) return false;
    progress.text("Opening project...");
    if (!modVersion6::gConfirmVersion6_Load(file, open.bCurrentFormatFile, progress)) return false;
    progress.step();
    if (!modHardDisk::HardDisk_FileGet(file, open.known, open.project)) return false;
    progress.step();
    if (progress.stopped()) return false;
    // An old-format copy shares the folder with its original, whose design must stay.
    const bool folderIsCurrent = files::exists(open.pub_stPath + open.pub_stFile + ".qx6");
    return modVersion6::gLoadLFile_ConvertV6(folderIsCurrent, open.project.recProject.iDesign, open.pub_stPath);
}

// Every preview is built in a folder of its own below the session's.
PublishFolders workFolder(const OpenProject& open) {
    keepWorkFolders();
    const PublishFolders folders = publishFolders(modSetup::SetupChildTemp(open.pub_stFile));
    if (folders.Root.empty()) throw RuntimeError(errors::kPathNotFound);
    SetupSectionFolders(folders, open.project);
    return folders;
}

void prepare(OpenProject& open) {
    open.ProjectFolder = projectFolders(open.pub_stPath);
    useNamesInProject(open.project, open.ProjectFolder);
    try {
        open.WorkFolder = workFolder(open);
        open.AccessWorkFolder = workFolder(open);
    } catch (const RuntimeError&) {
        giveUpWorkFolders(open);
    }
    ExpandSections(open.project, SectionsDisplay::OpenAll);
    // Earlier versions stored it at every publish, also where nobody had typed another one.
    std::string& manifestTitle = open.project.recProject.stManifestTitle;
    if (manifestTitle == text::trim(open.project.arrPageIndex[0].Title)) manifestTitle.clear();
    Integer& menuStyle = open.project.recProject.iMenuStyle;
    if (menuStyle < 1) menuStyle = 1;
}

}  // namespace

std::unique_ptr<OpenProject> openNewProject(const ProjectWish& wish) {
    auto open = std::make_unique<OpenProject>();
    if (!createProject(wish, *open, open->project)) return nullptr;
    markAsOpen(*open);
    prepare(*open);
    return open;
}

std::unique_ptr<OpenProject> openProjectFile(const std::string& file, Progress& progress) {
    auto open = std::make_unique<OpenProject>();
    const std::string name = modMain::GetFileNameOfPath(file);
    open->pub_stPath = modMain::GetFolderOfPath(file);
    open->pub_stFile = name.substr(0, name.rfind('.'));
    if (!LoadLFile(*open, file, progress)) return nullptr;
    SetupProjectFolders(*open);
    prepare(*open);
    return open;
}
