#include "platform/media/CopyStore.h"

#include <cstdlib>
#include <filesystem>
#include <regex>
#include <tuple>

#include "platform/Text.h"

namespace converter {
namespace {

namespace fs = std::filesystem;

constexpr char kNote[] = ".txt";
constexpr std::chrono::days kKeptUnused(60);

bool isOld(const std::string& path) {
    std::error_code missing;
    const fs::file_time_type time = fs::last_write_time(files::toMachine(path), missing);
    return missing || time < fs::file_time_type::clock::now() - kKeptUnused;
}

// A copy, its note, or either while it is written. The folder may hold anything else: it may be a link that the user
// has made to one of his own. A time in nanoseconds tells a copy from a film that he named by its date.
bool isOwn(const std::string& name) {
    static const std::regex kCopyName(R"(\.?\d+-\d+-\d{18,}-\d+\.(mp4|mp3|js)(\..*)?)");
    return std::regex_match(name, kCopyName);
}

}  // namespace

std::string Original::copyName() const {
    using std::to_string;
    return text::join({to_string(text::hash(files::toMachine(path))), to_string(stamp.size), to_string(stamp.changed),
                       to_string(WebCopy::kRecipeVersion)},
                      "-") +
           WebCopy::ending(kind);
}

CopyStore CopyStore::ofUser() {
    const char* const chosen = std::getenv("XDG_CACHE_HOME");
    const std::string cache = chosen && *chosen == '/' ? chosen : files::places().home + "/.cache";
    return CopyStore(files::fromMachine(cache + "/Brisa/copies"));
}

std::optional<std::string> CopyStore::use(const Original& original) const {
    const std::string name = original.copyName(), note = pathOf(name + kNote);
    if (folder_.entry(name).kind != files::KnownFolder::Entry::File) return {};
    std::error_code readOnly;
    fs::last_write_time(files::toMachine(note), fs::file_time_type::clock::now(), readOnly);
    try {
        return files::read(note);
    } catch (const RuntimeError&) {
        return {};
    }
}

std::unique_ptr<WebCopy> CopyStore::start(const Programs& programs, const Original& original) const {
    std::ignore = files::createFolders(folder_.path());  // without it the copy says that it cannot be written
    return WebCopy::start(programs, original.kind, original.path, pathOf(original.copyName()));
}

// The note comes first: no copy is ever found without its flaws.
files::Outcome CopyStore::keep(WebCopy& copy, const Original& original) const {
    const files::Outcome noted = files::write(pathOf(original.copyName() + kNote), copy.verdict().flaws);
    return noted ? copy.keep() : noted;
}

// What cannot be removed costs only room.
void CopyStore::tidy() const {
    files::KnownFolder::Entries entries;
    std::ignore = folder_.list(entries);
    for (const auto& [name, entry] : entries) {
        if (entry.kind != files::KnownFolder::Entry::File || !isOwn(name)) continue;
        const bool isUnfinished = name.starts_with('.');
        const std::string note = name.ends_with(kNote) ? name : name + kNote;
        if (isUnfinished ? !files::isMarked(pathOf(name)) : isOld(pathOf(note))) std::ignore = folder_.remove(name);
    }
}

}  // namespace converter
