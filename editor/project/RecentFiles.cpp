#include "editor/project/RecentFiles.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "platform/Text.h"
#include "platform/files/Settings.h"

namespace modRecent {
namespace {

constexpr char kSection[] = "Recent Files";
constexpr int kKept = 9;

std::string nameOf(int number) {
    return "RecentFile" + std::to_string(number);
}

std::vector<std::string> stored() {
    std::vector<std::string> entries;
    for (int i = 1; i <= kKept; ++i) {
        const std::string entry = text::trim(settings::read(kSection, nameOf(i)));
        if (!entry.empty()) entries.push_back(entry);
    }
    return entries;
}

std::string GetRecentFiles_Display(const std::string& entry, int number) {
    const std::string file = GetRecentFiles_SplitEntry(entry);
    if (!file.empty()) return std::to_string(number) + ". " + files::shown(file);
    const std::size_t bar = std::min(entry.find('|'), entry.size());
    return files::shown(entry.substr(0, bar)) + entry.substr(bar);
}

}  // namespace

std::vector<RecentFile> GetRecentFiles() {
    return reported("modRecent", "GetRecentFiles", std::vector<RecentFile>(), [] {
        std::vector<RecentFile> shown;
        for (const std::string& entry : stored()) {
            const int number = static_cast<int>(shown.size()) + 1;
            if (number > program().giMRU) break;
            shown.push_back({entry, GetRecentFiles_Display(entry, number)});
        }
        return shown;
    });
}

void WriteRecentFiles(const std::string& folder, const std::string& name) {
    reported("modRecent", "WriteRecentFiles", [&] {
        const std::string latest = text::trim(folder) + "|" + text::trim(name);
        std::vector<std::string> entries = stored();
        if (!entries.empty() && entries.front() == latest) return;
        std::erase(entries, latest);
        entries.insert(entries.begin(), latest);
        entries.resize(kKept);
        // What cannot be stored costs a convenience, no work.
        for (int i = 1; i <= kKept; ++i) static_cast<void>(settings::write(kSection, nameOf(i), entries[i - 1]));
    });
}

std::string GetRecentFiles_SplitEntry(const std::string& entry) {
    const std::size_t bar = entry.find('|');
    if (bar == std::string::npos) return {};
    const std::string path = text::trim(entry.substr(0, bar)) + text::trim(entry.substr(bar + 1));
    for (const char* extension : {".qx6", ".qx5"}) {
        if (modSetup::FileExists(path + extension)) return path + extension;
    }
    return {};
}

}  // namespace modRecent
