#include "editor/project/Upgrade.h"

#include <vector>

#include "common/DescriptionFiles.h"
#include "common/FileServices.h"
#include "common/FileWarnings.h"
#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/ProjectFolders.h"
#include "common/Reporter.h"
#include "designs/ButtonPackage.h"
#include "designs/Packages.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/files/Links.h"
#include "platform/media/PictureKinds.h"
#include "platform/zip/ZipArchive.h"

namespace {

const std::string kFolderFailed = "Could not create folder at";

std::string menuOf(const ProjectFolders& folders) {
    return folders.Images + "menu\\";
}

// Until the project is saved as one of version 6, it comes here at every opening, and the user has chosen and added
// pictures since.
bool isConverted(const ProjectFolders& folders) {
    return missingFiles(PackageKind::Buttons, folders.ImagesSystem).required.empty() &&
           missingFiles(PackageKind::Menu, menuOf(folders)).required.empty();
}

// Whether nothing that the upgrade replaces or deletes would be lost.
bool isBackupOf(const std::string& path, const std::string& archive) {
    const std::string root = modMain::GetFolderOfPath(path);
    std::vector<std::string> names{modMain::GetFileNameOfPath(path)};
    if (!isConverted(projectFolders(root))) {
        for (const std::string folder : {"images\\system\\", "images\\menu\\"}) {
            for (const files::Entry& file : files::list(root + folder)) {
                if (!files::inside(root + folder, file.name).empty()) names.push_back(folder + file.name);
            }
        }
    }
    return archives::holds(archive, root, names);
}

// The first archive of the project's name that is free or holds this very project. Another project may have the name
// too, and keeps its own backup.
std::string archiveFor(const std::string& path, const std::string& folder) {
    const std::string file = modMain::GetFileNameOfPath(path), name = file.substr(0, file.size() - 4);
    for (int number = 1;; ++number) {
        const std::string archive = folder + name + (number == 1 ? "" : "_" + std::to_string(number)) + ".zip";
        if (!files::exists(archive) || isBackupOf(path, archive)) return archive;
    }
}

bool ConfirmVersion6_Load_Backup(const std::string& path, Progress& progress) {
    const std::string folder = modFolder::QualifyPath(program().gstProjectPath) + "_KQ_Resources\\v5\\";
    files::Outcome made = files::createFolders(folder);
    if (made) {
        const std::string archive = archiveFor(path, folder);
        if (files::exists(archive)) return true;
        progress.text("Making a backup...");
        const std::vector<std::string> own = {modMain::GetFileNameOfPath(path), "images", "included_files", "publish"};
        const auto goesOn = [&](int) {
            progress.letEventsRun();
            return !progress.stopped();
        };
        made = archives::pack(modMain::GetFolderOfPath(path), archive, goesOn, own);
    }
    if (progress.stopped()) return false;
    if (!made) {
        modVorl::ShowWarning("The project was not opened, because no backup could be made.\r\r" + made.reason());
    }
    return bool(made);
}

bool LoadLFile_ConvertV6_Background_INI(const std::string& folder) {
    const std::string file = folder + "backgrounds.ini";
    return modVorl::WriteIni("main", "Title", "Exisiting Branding", file) &&
           modVorl::WriteIni("main", "Desc", "Backgrounds updated with a v5 upgrade", file) &&
           modVorl::WriteIni("main", "Owner", "v5 Upgrade", file);
}

// The new buttons come first; then every picture goes that belongs neither to them nor to the ground of the page. What
// else lies there, such as a drawing, is the user's.
bool LoadLFile_ConvertV6_Buttons(const std::string& folder, const std::string& package) {
    if (modVersion6::gSwapButtons_Check(package) & modVersion6::kRequiredMissing) {
        modVorl::ShowWarning("The project keeps its old buttons, because the new ones are not complete:\r\r" +
                             files::shown(package));
        return true;
    }
    if (!modVersion6::gSwapButtons(folder, package).has_value()) return false;
    std::vector<std::string> keep = {"backgroundtop",  "backgroundbottom", "backgroundrepeat",
                                     "backgroundtile", "blank.gif",        "space.gif"};
    for (const std::string& name : filesOf(PackageKind::Buttons, package)) keep.push_back("\\" + name);
    for (const files::Entry& file : files::list(folder)) {
        if (!pictureKindNamed(file.name)) keep.push_back("\\" + file.name);
    }
    return modMain::gRemoveFilesFromFolder(folder, keep, false) && LoadLFile_ConvertV6_Background_INI(folder);
}

}  // namespace

namespace modVersion6 {

bool gConfirmVersion6_Load(const std::string& path, bool& bVersion6, Progress& progress) {
    return reported("modVersion6", "gConfirmVersion6_Load", false, [&] {
        bVersion6 = text::endsWithIgnoringCase(path, ".qx6");
        if (bVersion6) return true;
        if (!text::endsWithIgnoringCase(path, ".qx5")) {
            modVorl::ShowWarning("File format not recognised.");
            return false;
        }
        return questions::confirm("You are about to upgrade this project to the new version of the Brisa?",
                                  "Upgrade Project to Version 6") &&
               ConfirmVersion6_Load_Backup(path, progress);
    });
}

bool gLoadLFile_ConvertV6(bool bVersion6, int design, const std::string& projectFolder) {
    if (bVersion6) return true;
    return reported("modVersion6", "gLoadLFile_ConvertV6", false, [&] {
        const ProjectFolders folders = projectFolders(projectFolder);
        const std::string menu = menuOf(folders);
        // The new files would be written through them, over whatever they lead to.
        for (const std::string& folder : {folders.ImagesSystem, menu}) {
            if (!FileWarnings::succeeded(files::removeLinksOutOf(folder), "The project was not opened.")) return false;
        }
        if (isConverted(folders)) return true;
        const bool converted = LoadLFile_ConvertV6_Buttons(folders.ImagesSystem, gMainGetNewDesign(design));
        modFileMan::apiFolderCopy(program().gstAppPath + "menus\\starter\\", menu, kFolderFailed);
        if (!converted) modVorl::ShowWarning("The project was not opened, because it could not get its new buttons.");
        return converted;
    });
}

}  // namespace modVersion6
