#include "common/Paths.h"

#include <algorithm>

#include "platform/Text.h"
#include "platform/files/Files.h"

namespace modMain {

std::string GetFolderOfPath(const std::string& path) {
    const std::size_t backslash = path.rfind('\\');
    return backslash == std::string::npos ? path : path.substr(0, backslash + 1);
}

std::string GetFileNameOfPath(const std::string& path) {
    return path.substr(path.rfind('\\') + 1);
}

void DoImageFlashSelect_SetPath(const std::string& fileName, const std::string& fullName, std::string& folder) {
    if (!fullName.ends_with(fileName)) return;
    const std::string head = modFolder::QualifyPath(fullName.substr(0, fullName.size() - fileName.size()));
    if (!text::equalIgnoringCase(folder, head)) folder = head;
}

}  // namespace modMain

namespace modFolder {

std::string QualifyPath(const std::string& path) {
    return path.empty() || path.ends_with('\\') ? path : path + "\\";
}

std::string UnqualifyPath(const std::string& path) {
    return path.ends_with('\\') ? path.substr(0, path.size() - 1) : path;
}

bool IsLogicalDrive(const std::string& path) {
    const auto isDrive = [&](const std::string& drive) { return text::startsWithIgnoringCase(drive, path); };
    return std::any_of(files::drives().begin(), files::drives().end(), isDrive);
}

std::string FixFolderPath(const std::string& path) {
    if (path.empty()) return "C:\\";
    return IsLogicalDrive(path) ? QualifyPath(path) : UnqualifyPath(path);
}

}  // namespace modFolder
