#include "common/SystemServices.h"

#include "common/FileServices.h"
#include "common/FileWarnings.h"
#include "common/Reporter.h"
#include "common/SessionFolders.h"
#include "platform/Text.h"

namespace modMenus {
namespace {

// The value of a line `NAME="value"` in a file of the system, which is UTF-8; "" without one.
std::string valueOf(const std::string& name, const std::string& path) {
    if (!files::exists(path)) return {};
    for (const std::string& line : text::split(files::read(path), "\n")) {
        if (line.starts_with(name + "=")) return text::trim(text::replaceAll(line.substr(name.size() + 1), "\"", ""));
    }
    return {};
}

std::string applicationData() {
    return files::fromMachine(files::places().configuration);
}

std::string documents() {
    const std::string named = valueOf("XDG_DOCUMENTS_DIR", files::joined(applicationData(), "user-dirs.dirs"));
    const std::string path = files::fromMachine(text::replaceAll(named, "$HOME", files::places().home));
    return files::folderExists(path) ? path : "C:\\";
}

std::string playerFolder() {
    for (const char* name : {"Roaming\\Macromedia\\Flash Player", "Macromedia\\Flash Player",
                             "Roaming\\Adobe\\Flash Player", "Adobe\\Flash Player"}) {
        const std::string folder = files::joined(applicationData(), name);
        if (modSetup::FolderExists(folder)) return folder;
    }
    return {};
}

}  // namespace

std::string FindWindowsFolder(SpecialFolder folder) {
    return reported("modMenus", "FindWindowsFolder", std::string(),
                    [&] { return folder == SpecialFolder::Documents ? documents() : applicationData(); });
}

std::string GetWindowsVersion() {
    return reported("modMenus", "GetWindowsVersion", std::string(),
                    [] { return text::fromUtf8(valueOf("PRETTY_NAME", "Z:\\etc\\os-release")); });
}

bool gWriteFlashPermissionsFile() {
    return reported("modMenus", "gWriteFlashPermissionsFile", false, [] {
        std::string folder = playerFolder();
        if (folder.empty()) return false;
        for (const char* name : {"#Security", "FlashPlayerTrust"}) {
            folder = files::joined(folder, name);
            modSetup::CreateFolder(folder, "Could not create folder at");
            if (!modSetup::FolderExists(folder)) return false;
        }
        gstFlashTrustFile = files::joined(folder, "cv_kq.cfg");
        if (modSetup::FileExists(gstFlashTrustFile)) return true;
        // Another program reads it, so it holds the machine's own path.
        return FileWarnings::succeeded(files::write(gstFlashTrustFile, files::toMachine(gstTempRoot)),
                                       "Could not write");
    });
}

bool gRemoveFlashPermissionsFile() {
    return bool(files::removeFile(gstFlashTrustFile));
}

}  // namespace modMenus
