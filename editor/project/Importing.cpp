#include "editor/project/Importing.h"

#include "common/FileServices.h"
#include "common/FileWarnings.h"
#include "common/LinkedFolders.h"
#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "platform/Text.h"

namespace {

// Without the thumbnails that file managers keep.
bool transferRes_UseDir(const std::string& source, const std::string& target) {
    bool allThere = true;
    for (const files::Entry& entry : files::list(source)) {
        if (text::endsWithIgnoringCase(entry.name, ".db")) continue;
        const std::string file = files::inside(source, entry.name);
        if (file.empty()) FileWarnings::tell("Could not copy the link " + files::shown(source + entry.name));
        allThere = modMain::CopyFileShell(file, target + entry.name, false) && allThere;
    }
    return allThere;
}

}  // namespace

bool modForms::ImportOLD_CheckFiles(const std::string& file) {
    const auto refused = [](const char* reason) {
        modVorl::ShowWarning(reason);
        return false;
    };
    if (text::isBlank(file)) return refused("No file selected.");
    if (!text::endsWithIgnoringCase(file, ".qx4")) return refused("Selected file is not an qx4 file.");
    return modSetup::FileExists(file) || refused("Selected file does not seem to exist.");
}

std::string folderOfImported(const std::string& name) {
    const std::string folder = files::joined(program().gstProjectPath, name);
    return modSetup::FolderExists(folder) ? folderOfImported("Copy Of " + name) : modFolder::QualifyPath(folder);
}

bool transferRes(const std::string& oldFile, const MediaFolders& project) {
    return reported("cvMain", "transfer resources", false, [&] {
        const ProjectFolders old = projectFolders(modMain::GetFolderOfPath(oldFile));
        if (!checkNoLinkedFolders(old, "The files of the old project were not copied.")) return false;
        FileWarnings together;
        const bool images = transferRes_UseDir(old.ImagesUser, project.ImagesUser);
        return transferRes_UseDir(old.IncludedFiles, project.IncludedFiles) && images;
    });
}
