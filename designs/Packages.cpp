#include "designs/Packages.h"

#include <algorithm>

#include "catalogue/DesignFiles.h"
#include "catalogue/Resources.h"
#include "common/DescriptionFiles.h"
#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/files/Ini.h"
#include "platform/files/Links.h"
#include "platform/files/SafeFolder.h"
#include "platform/media/PictureKinds.h"

namespace {

using Names = std::vector<std::string>;

struct KindRow {
    const char* name;
    const char* description;
    const char* programFolder;
    const char* userFolder;
};

const KindRow& rowOf(PackageKind kind) {
    static constexpr KindRow kRows[] = {{"Menu", "menu.ini", "menus\\", "Menus\\"},
                                        {"Backgrounds", "backgrounds.ini", "design6\\", "Backgrounds\\"},
                                        {"Buttons", "buttons.ini", "design6\\", "Buttons\\"}};
    return kRows[static_cast<int>(kind) - 1];
}

constexpr std::pair<const char*, std::string PackageDetails::*> kKeys[] = {{"Title", &PackageDetails::Title},
                                                                           {"Desc", &PackageDetails::Desc},
                                                                           {"Owner", &PackageDetails::Owner},
                                                                           {"Notes", &PackageDetails::Notes}};

// One file that a package is made of.
struct Member {
    std::string name;  // without its ending where jpgOrGif is set
    bool optional = false;
    bool jpgOrGif = false;

    std::string in(const std::string& folder) const { return nameIn(folder, {name, 0, jpgOrGif}); }
};

// A menu may bring any other files beside these.
std::vector<Member> membersOf(PackageKind kind) {
    if (kind == PackageKind::Menu) return {{"menu.js"}, {"menu.css", true}};
    std::vector<Member> members;
    if (kind == PackageKind::Backgrounds) {
        for (const ResourceEntry& entry : garrResources) {
            if (entry.bJpgOrGif) members.push_back({std::string(entry.stFile), entry.iCode == kBackgroundTile, true});
        }
        return members;
    }
    for (const DesignFileEntry& entry : garrDesignFiles) {
        members.push_back({std::string(entry.stFile), entry.bOptional});
        if (entry.bRollover) members.push_back({modThemes::gThemes_Designs_Check_Rollover(entry), entry.bOptional});
    }
    return members;
}

std::string stemOf(const std::string& name) {
    return text::lower(name.substr(0, name.find('.')));
}

// In a menu's folder and those below it; a folder that held nothing else goes too.
void removePictures(const std::string& folder) {
    for (const files::Entry& entry : files::list(folder, "*", files::Listed::Everything)) {
        const std::string path = files::joined(folder, entry.name);
        if (entry.isFolder && !entry.isLink) {
            removePictures(path);
            if (files::list(path, "*", files::Listed::Everything).empty()) files::removeFolder(path).orThrow();
        } else if (pictureKindNamed(entry.name)) {
            files::removeFile(path).orThrow();
        }
    }
}

// Into a draft; raises an error. The names are those that pages use, whatever letter case the package has.
void copyPackage(PackageKind kind, const std::string& package, const std::string& draft) {
    removePackage(kind, draft);
    if (kind == PackageKind::Menu) return files::copyFolder(package, draft).orThrow();
    for (const std::string& name : filesOf(kind, package)) {
        const std::string file = files::joined(package, name);
        if (files::inside(package, name).empty()) {
            files::Outcome{errors::kNoAccess, file, "The link leads out of its folder"}.orThrow();
        }
        files::copyFile(file, draft + name, files::Existing::Replace).orThrow();
    }
}

// Where a package brings no picture of its own the project gets the program's plain one, as at every opening.
void addStandIns(PackageKind kind, const std::string& draft) {
    const std::string system = program().gstAppPath + "system\\";
    for (const Member& member : membersOf(kind)) {
        const std::string name = member.in(system);
        if (name.empty() || !member.in(draft).empty()) continue;
        files::copyFile(system + name, draft + name, files::Existing::Keep).orThrow();
    }
}

template <class Fill>
bool replaceContent(const std::string& target, const std::string& failed, Fill fill) {
    try {
        SafeFolder folder(target);
        fill(folder.draft());
        folder.commit().orThrow();
        return true;
    } catch (const RuntimeError& error) {
        modVorl::ShowWarning(failed + "\r\r" + error.what());
        return false;
    }
}

void addFolders(Names& packages, const std::string& parent) {
    for (const files::Entry& entry : files::list(parent, "*", files::Listed::Everything)) {
        if (entry.isFolder && !entry.name.starts_with('.')) packages.push_back(parent + entry.name + "\\");
    }
}

std::string freeFolderFor(PackageKind kind, std::string title) {
    std::erase_if(title, [](char c) { return std::string_view("\\/:*?<>|\".").find(c) != std::string_view::npos; });
    const std::string start = userPackagesFolder(kind) + (text::isBlank(title) ? nameOf(kind) : text::trim(title));
    for (int number = 1;; ++number) {
        const std::string folder = number == 1 ? start : start + "_" + std::to_string(number);
        const bool isLink = !files::linkTarget(folder).empty();  // perhaps to a disk that is away
        if (!isLink && !files::folderExists(folder) && !files::exists(folder)) return folder + "\\";
    }
}

}  // namespace

std::string nameOf(PackageKind kind) {
    return rowOf(kind).name;
}

std::string userPackagesFolder(PackageKind kind) {
    return modFolder::QualifyPath(program().gstProjectPath) + "_KQ_Resources\\" + rowOf(kind).userFolder;
}

Names packagesOf(PackageKind kind) {
    Names packages;
    putBackFolders(userPackagesFolder(kind));
    addFolders(packages, program().gstAppPath + rowOf(kind).programFolder);
    addFolders(packages, userPackagesFolder(kind));
    return packages;
}

PackageDetails describe(PackageKind kind, const std::string& folder) {
    PackageDetails details;
    for (const auto& [key, field] : kKeys) {
        details.*field = modVorl::ReadIni("main", key, "", files::joined(folder, rowOf(kind).description));
    }
    if (details.Title.empty()) details.Title = modMain::GetFileNameOfPath(modFolder::UnqualifyPath(folder));
    return details;
}

void writeDescription(PackageKind kind, const std::string& folder, const PackageDetails& details) {
    for (const auto& [key, field] : kKeys) {
        ini::write("main", key, text::trim(details.*field), files::joined(folder, rowOf(kind).description)).orThrow();
    }
}

MissingFiles missingFiles(PackageKind kind, const std::string& package) {
    MissingFiles missing;
    for (const Member& member : membersOf(kind)) {
        if (!member.in(package).empty()) continue;
        Names& list = member.optional ? missing.optional : missing.required;
        list.push_back(member.jpgOrGif ? member.name + ".jpg or .gif" : member.name);
    }
    return missing;
}

bool checkComplete(PackageKind kind, const std::string& package) {
    const Names missing = missingFiles(kind, package).required;
    if (missing.empty()) return true;
    modVorl::ShowWarning("Please check the " + text::lower(nameOf(kind)) + " package as some required " +
                         (kind == PackageKind::Menu ? "files" : "images") + " appear to be missing.\r\r" +
                         text::join(missing, ", "));
    return false;
}

Names filesOf(PackageKind kind, const std::string& package) {
    Names names = {Member{rowOf(kind).description}.in(package)};
    for (const Member& member : membersOf(kind)) names.push_back(member.in(package));
    std::erase(names, "");
    return names;
}

// Pages find a picture by its name without the ending, so an old GIF must not stay beside a new PNG of its name. The
// drawing that it was made from may lie there too. A menu's pictures have any names.
void removePackage(PackageKind kind, const std::string& folder) {
    for (const std::string& name : filesOf(kind, folder)) files::removeFile(files::joined(folder, name)).orThrow();
    if (kind == PackageKind::Menu) return removePictures(folder);
    Names stems;
    for (const Member& member : membersOf(kind)) stems.push_back(stemOf(member.name));
    for (const files::Entry& entry : files::list(folder)) {
        const bool isMember = pictureKindNamed(entry.name) && std::ranges::count(stems, stemOf(entry.name)) > 0;
        if (isMember) files::removeFile(folder + entry.name).orThrow();
    }
}

bool swapPackage(PackageKind kind, const std::string& target, const std::string& package) {
    if (!checkComplete(kind, package)) return false;
    const std::string failed = "Could not copy the " + text::lower(nameOf(kind)) + ". Nothing was changed.";
    return replaceContent(target, failed, [&](const std::string& draft) {
        copyPackage(kind, package, draft);
        addStandIns(kind, draft);
        if (files::exists(draft + rowOf(kind).description)) return;
        const std::string title = describe(kind, package).Title;
        writeDescription(kind, draft, {title, title});
    });
}

bool savePackage(PackageKind kind, const std::string& source, const PackageDetails& details) {
    if (!checkComplete(kind, source)) return false;
    const std::string title = text::trim(details.Title);
    Names own;
    addFolders(own, userPackagesFolder(kind));
    // What the user has linked here is never replaced, nor a folder that was not saved as a package.
    std::erase_if(own, [&](const std::string& folder) {
        return !files::linkTarget(folder).empty() || !files::exists(folder + rowOf(kind).description);
    });
    const auto namesake = std::ranges::find_if(
        own, [&](const std::string& folder) { return text::equalIgnoringCase(describe(kind, folder).Title, title); });
    const bool replaces = namesake != own.end();
    if (replaces &&
        !questions::confirmLoss("You have a package \"" + title + "\" already. Replace it?", "Save Package")) {
        return false;
    }
    return replaceContent(replaces ? *namesake : freeFolderFor(kind, title), "The package was not saved.",
                          [&](const std::string& draft) {
                              copyPackage(kind, source, draft);
                              writeDescription(kind, draft, details);
                          });
}
