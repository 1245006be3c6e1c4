#include "common/FileServices.h"

#include <algorithm>

#include "common/FileWarnings.h"
#include "common/Paths.h"
#include "common/Reporter.h"
#include "platform/Questions.h"
#include "platform/Text.h"

namespace {

void tellNoPermission(const std::string& message, const std::string& path) {
    questions::tell(message + ":\r\r" + files::shown(path) +
                        "\r\rYou do not have write permissions please contact your technical support for details.",
                    "Create Folder");
}

}  // namespace

namespace modSetup {

bool Compare(const std::string& path1, const std::string& path2) {
    return FileExists(path1) && FileExists(path2) && files::size(path1) == files::size(path2);
}

bool CreateFolder(const std::string& path, const std::string& message) {
    return reported("Setup Mod", "create Folder", false, [&] {
        if (path.empty() || FolderExists(path)) return false;
        const files::Outcome made = files::createFolder(path);
        if (made.error == errors::kNoAccess) {
            tellNoPermission(message, path);
            return false;
        }
        made.orThrow();
        return true;
    });
}

bool DelFolder(const std::string& path) {
    return !FolderExists(path) || FileWarnings::succeeded(files::removeFolder(path), "Could not delete");
}

bool delFile(const std::string& path) {
    return !FileExists(path) || FileWarnings::succeeded(files::removeFile(path), "Could not delete");
}

bool RenameFolder(const std::string& folder, const std::string& newFolder) {
    if (!FolderExists(folder) || FolderExists(newFolder)) return false;
    return FileWarnings::succeeded(files::rename(folder, newFolder), "Could not rename");
}

}  // namespace modSetup

namespace modFileMan {

clsFold apiFolderGet(const std::string& folder) {
    clsFold result;
    for (const files::Entry& entry : files::list(folder, "*", files::Listed::Everything)) {
        const std::string path = files::joined(folder, entry.name);
        result.files.push_back({path, entry.name});
        if (entry.isFolder) result.subFolders.push_back({path, entry.name});
    }
    return result;
}

bool apiFolderCopy(const std::string& source, const std::string& target, const std::string& caption,
                   const std::string& message, Progress& progress) {
    if (source.empty() || target.empty()) return false;
    if (const files::Outcome made = files::createFolders(target); made.error == errors::kNoAccess) {
        tellNoPermission(message, target);
        return false;
    }
    if (!caption.empty()) progress.text(caption);
    return FileWarnings::succeeded(files::copyFolder(source, target, [&] { progress.letEventsRun(); }),
                                   "Could not copy");
}

bool apiFolderCopy(const std::string& source, const std::string& target, const std::string& message) {
    Progress silent;
    return apiFolderCopy(source, target, "", message, silent);
}

}  // namespace modFileMan

namespace modMain {

bool CopyFileShell(const std::string& source, const std::string& target, bool force) {
    if (source.empty() || target.empty()) return false;
    const files::Existing existing = force ? files::Existing::Replace : files::Existing::Keep;
    return FileWarnings::succeeded(files::copyFile(source, target, existing), "Could not copy");
}

bool gRemoveFilesFromFolder(const std::string& folder, const std::vector<std::string>& keep, bool exact) {
    FileWarnings together;
    bool allGone = true;
    for (const files::Entry& entry : files::list(folder)) {
        const std::string path = files::joined(folder, entry.name);
        const bool kept = std::any_of(keep.begin(), keep.end(), [&](const std::string& text) {
            return exact ? text::equalIgnoringCase(text, path)
                         : text::findIgnoringCase(path, text) != std::string::npos;
        });
        if (!kept) allGone = modSetup::delFile(path) && allGone;
    }
    return allGone;
}

}  // namespace modMain

namespace modImageManip {

std::string gBrowseForFolder(const std::string& start) {
    return questions::asker().pickFolder("Select Folder to locate the new Project", modFolder::FixFolderPath(start));
}

}  // namespace modImageManip
