#include "common/SessionFolders.h"

#include <charconv>
#include <optional>

#include "common/Reporter.h"
#include "platform/Machine.h"
#include "platform/Text.h"
#include "platform/files/Links.h"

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

// Only a session's folder holds a mark, which it has before its name. Users make folders of such names too.
void CleanUpTempFolders() {
    for (const files::Entry& entry : files::list(gstTempRoot, "*", files::Listed::Everything)) {
        const std::string folder = files::joined(gstTempRoot, entry.name), mark = files::joined(folder, kMark);
        if (entry.isLink || !isSessionName(entry.name) || !files::exists(mark) || files::isMarked(mark)) continue;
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
    const std::string mark = files::joined(gstSessionTemp, kMark);
    // On a disk without permissions no folder looks private, but nobody else has our mark.
    if (gstSessionTemp.empty() || (sessionMark && sessionMark->isAt(mark))) return;
    static_cast<void>(files::createFolders(gstTempRoot));
    if (!files::createPrivateFolder(gstSessionTemp) && !files::isPrivateFolder(gstSessionTemp)) return SetupTemp();
    if (!files::isMarked(mark)) sessionMark.emplace(mark);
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
        sessionMark.reset();
        CleanUpTempFolders();
    });
}

}  // namespace modSetup
