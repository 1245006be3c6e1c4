#include "common/SessionFolders.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "common/Reporter.h"
#include "platform/Machine.h"
#include "platform/Text.h"
#include "platform/files/Files.h"

namespace modSetup {
namespace {

constexpr std::string_view kStart = "Brisa";
constexpr std::string_view kMark = "in use";
constexpr int kTries = 100;
constexpr std::size_t kLongestName = 50;  // of a project's folder, so that the digits behind it find room

std::optional<files::Mark> sessionMark;

// Up to nine characters of a random fraction, its point left out: "05", "03194871".
std::string SetupTemp_RandomName() {
    char buffer[32];
    const float fraction = static_cast<float>(machine::random());
    const char* const end = std::to_chars(buffer, buffer + sizeof buffer, fraction, std::chars_format::general, 7).ptr;
    return text::upper(text::replaceAll({buffer, end}, ".", "")).substr(0, 9);
}

// Calls `make` with new names until one of them was free.
template <class Make>
std::string madeFolder(const std::string& start, Make&& make) {
    files::Outcome made;
    for (int tries = 0; tries < kTries; ++tries) {
        const std::string path = start + SetupTemp_RandomName();
        if (made = make(path); made) return path;
        if (made.error != errors::kNoAccess) break;
    }
    made.orThrow();
    return {};
}

bool isSessionName(const std::string& name) {
    return text::startsWithIgnoringCase(name, kStart) && name.size() > kStart.size() &&
           name.size() <= kStart.size() + 9 &&
           name.find_first_not_of("0123456789Ee-", kStart.size()) == std::string::npos;
}

std::vector<std::string> foldersIn(const std::string& folder) {
    std::vector<std::string> paths;
    for (const files::Entry& entry : files::list(folder, "*", files::Listed::Everything)) {
        if (entry.isFolder && !entry.isLink) paths.push_back(files::joined(folder, entry.name));
    }
    return paths;
}

// A session marks its folder before it takes the folder's name. Without a mark the folder is somebody else's, unless it
// holds next to nothing.
bool isLeftBehind(const std::string& folder) {
    const std::string mark = files::joined(folder, kMark);
    if (files::exists(mark)) return !files::isMarked(mark);
    const std::vector<std::string> folders = foldersIn(folder);
    return std::none_of(folders.begin(), folders.end(),
                        [](const std::string& inner) { return foldersIn(inner).size() > 1; });
}

void CleanUpTempFolders() {
    for (const std::string& folder : foldersIn(gstTempRoot)) {
        const std::string name = folder.substr(folder.rfind('\\') + 1);
        if (folder == gstSessionTemp || !isSessionName(name) || !isLeftBehind(folder)) continue;
        static_cast<void>(files::removeFolder(folder));
    }
}

}  // namespace

void GetTemporaryPath() {
    gstTempRoot = files::folderExists("T:\\") ? "T:\\" : "\\";
}

void SetupTemp() {
    reported("Setup Mod", "SetupTemp", [] {
        GetTemporaryPath();
        gstSessionTemp.clear();
        if (gstTempRoot == "\\") return;
        gstSessionTemp = madeFolder(gstTempRoot + std::string(kStart), [](const std::string& path) {
            const std::string unnamed = path + ".new";
            if (files::Outcome made = files::createPrivateFolder(unnamed); !made) return made;
            sessionMark.emplace(files::joined(unnamed, kMark));
            return files::rename(unnamed, path);
        });
    });
}

void keepSessionFolder() {
    if (gstSessionTemp.empty() || !files::createPrivateFolder(gstSessionTemp)) return;
    sessionMark.emplace(files::joined(gstSessionTemp, kMark));
}

std::string SetupChildTemp(const std::string& name) {
    return reported("Setup Mod", "Setup Child Temp", std::string(), [&]() -> std::string {
        if (gstSessionTemp.empty()) return {};
        keepSessionFolder();
        const std::string shortened = text::replaceAll(name, " ", "_").substr(0, kLongestName);
        const std::string start = files::joined(gstSessionTemp, shortened);
        const std::string folder = madeFolder(start, [](const std::string& path) { return files::createFolder(path); });
        for (const char* inner : {"images", "images\\user", "images\\system", "included_files", "sections", "js"}) {
            files::createFolder(files::joined(folder, inner)).orThrow();
        }
        return folder;
    });
}

void CleanupTemp() {
    reported("Setup Mod", "Cleanup Temp", [] {
        CleanUpTempFolders();
        sessionMark.reset();
        if (!gstSessionTemp.empty()) static_cast<void>(files::removeFolder(gstSessionTemp));
    });
}

}  // namespace modSetup
