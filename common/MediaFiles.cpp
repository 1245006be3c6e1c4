#include "common/MediaFiles.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/FileWarnings.h"
#include "common/Paths.h"
#include "common/Reporter.h"
#include "platform/Text.h"

namespace {

constexpr std::string_view kPunctuation = "&!#{}~[]@^%\"\xA3$*+=;:,'?|<>-/\\";
constexpr std::string_view kSkinEnd = "_skin.swf";

std::vector<UserFileEntry> GetUserFileList(const std::string& folder) {
    std::vector<UserFileEntry> present;
    for (const files::Entry& entry : files::list(folder)) present.push_back({entry.name});
    return present;
}

const std::string& folderOf(modMain::FolderKind kind, const MediaFolders& project, const MediaFolders& working) {
    using modMain::FolderKind;
    const MediaFolders& owner = kind == FolderKind::IMAGES_USR || kind == FolderKind::IMAGES_SYS ? project : working;
    return kind == FolderKind::IMAGES_USR || kind == FolderKind::TEMP_USR ? owner.ImagesUser : owner.ImagesSystem;
}

bool copyInto(const std::string& folder, const std::string& file) {
    if (folder.empty()) return false;
    return modMain::CopyFileShell(file, folder + modPage::gMediaFileName_Clean(modMain::GetFileNameOfPath(file)),
                                  false);
}

}  // namespace

std::string nameInProject(const std::string& storedPath, const MediaFolders& project) {
    const std::string name = storedPath.substr(storedPath.find_last_of("\\/") + 1);
    for (const std::string& kept : {name, modPage::gMediaFileName_Clean(name)}) {
        const std::string path = files::inside(project.ImagesUser, text::trim(kept));
        if (files::exists(path)) return files::nameOnDisk(path);
    }
    return {};
}

namespace modPage {

std::string gMediaFileName_Clean(const std::string& fileName) {
    if (fileName.size() > 4 && fileName.ends_with(".swf") && files::fitsACourse(fileName)) return fileName;
    std::string name = text::replaceAll(fileName, " ", "_");
    std::erase_if(name, [](char c) { return kPunctuation.find(c) != std::string_view::npos; });
    // What is left may still be the name of a device.
    return name.empty() || files::fitsACourse(name) ? name : "_" + name;
}

}  // namespace modPage

namespace modWrite {

std::vector<std::string> updateFolder_UserImages_Skins(const std::string& skinName,
                                                       const std::vector<UserFileEntry>& listed,
                                                       const std::string& folder) {
    if (skinName.size() <= kSkinEnd.size() || !text::endsWithIgnoringCase(skinName, kSkinEnd)) return {};
    const std::string stem = skinName.substr(0, skinName.size() - kSkinEnd.size());
    std::vector<std::string> companions;
    for (const files::Entry& entry : files::list(folder, stem + "*.swf")) {
        const bool isListed = std::any_of(listed.begin(), listed.end(), [&](const UserFileEntry& file) {
            return text::equalIgnoringCase(file.FileName, entry.name);
        });
        if (!isListed && !text::equalIgnoringCase(entry.name, skinName)) companions.push_back(entry.name);
    }
    return companions;
}

void addSkinCompanions(std::vector<UserFileEntry>& list, const std::string& folder) {
    const std::size_t named = list.size();
    for (std::size_t i = 0; i < named; ++i) {
        for (const std::string& companion : updateFolder_UserImages_Skins(list[i].FileName, list, folder)) {
            list.push_back({companion});
        }
    }
}

}  // namespace modWrite

namespace modMain {

bool CopyFiles(const std::string& file, FolderKind kind, const MediaFolders& project, const MediaFolders& working) {
    return reported("modMain", "Copy Files", false, [&] {
        if (!modSetup::FileExists(file)) return false;
        FileWarnings together;
        const std::string& target = folderOf(kind, project, working);
        bool allThere = copyInto(target, file);
        const std::string name = GetFileNameOfPath(file), source = GetFolderOfPath(file);
        for (const std::string& companion :
             modWrite::updateFolder_UserImages_Skins(name, GetUserFileList(project.ImagesUser), source)) {
            // Nobody chose it, so it is not taken from behind a link.
            const std::string path = files::inside(source, companion);
            if (!path.empty()) allThere = copyInto(project.ImagesUser, path) && allThere;
        }
        return allThere;
    });
}

}  // namespace modMain
