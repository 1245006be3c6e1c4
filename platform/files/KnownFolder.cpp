#include "platform/files/KnownFolder.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <utility>

#include "platform/files/OpenFile.h"
#include "platform/files/SystemErrors.h"

namespace files {
namespace {

constexpr std::size_t kBlock = 1024 * 1024;

// Goes again unless it was finished.
class NewFile : public OpenFile {
  public:
    explicit NewFile(const std::string& path)
        : OpenFile(path, O_WRONLY | O_CREAT | O_EXCL), unfinished_(error() == 0 ? path : "") {}
    ~NewFile() {
        if (!unfinished_.empty()) ::unlink(unfinished_.c_str());
    }
    int finish() {
        close();
        if (error() == 0) unfinished_.clear();
        return error();
    }

  private:
    std::string unfinished_;
};

KnownFolder::Entry entryAt(int folder, const char* name) {
    using Entry = KnownFolder::Entry;
    struct stat state {};
    if (::fstatat(folder, name, &state, AT_SYMLINK_NOFOLLOW) != 0) return {};
    const bool isLink = S_ISLNK(state.st_mode);
    if (isLink && ::fstatat(folder, name, &state, 0) != 0) return {Entry::Other, isLink};
    if (!S_ISREG(state.st_mode)) return {S_ISDIR(state.st_mode) ? Entry::Folder : Entry::Other, isLink};
    const long long changed = state.st_ctim.tv_sec * 1'000'000'000LL + state.st_ctim.tv_nsec;
    return {Entry::File, isLink, {state.st_size, changed, state.st_ino}};
}

}  // namespace

KnownFolder::KnownFolder(std::string_view path) : KnownFolder(std::string(path), toMachine(path)) {}

KnownFolder::KnownFolder(std::string path, std::string machinePath)
    : path_(std::move(path)), machinePath_(std::move(machinePath)) {}

KnownFolder KnownFolder::below(std::string_view name) const {
    return {joined(path_, name), onMachine(name)};
}

// A path that leads nowhere must not become one from the root of the machine.
std::string KnownFolder::onMachine(std::string_view name) const {
    return machinePath_.empty() ? std::string() : machinePath_ + "/" + nameToMachine(name);
}

Outcome KnownFolder::outcomeOfChange(std::string_view name, int systemError) const {
    if (systemError == 0) return {};
    if (systemError != EACCES && systemError != EROFS) return outcome(joined(path_, name), systemError);
    Outcome closed = outcome(path_, systemError);
    closed.error = errors::kPermissionDenied;
    return closed;
}

Outcome KnownFolder::list(Entries& entries) const {
    // By way of ".", so that a folder fails here whose names can be seen but whose files cannot.
    DIR* const folder = ::opendir(onMachine(".").c_str());
    if (!folder) return outcome(path_, errno == ENOENT ? 0 : errno);
    while (const dirent* const found = ::readdir(folder)) {
        const std::string_view name = found->d_name;
        if (name != "." && name != "..") entries[nameFromMachine(name)] = entryAt(::dirfd(folder), found->d_name);
    }
    ::closedir(folder);
    return {};
}

KnownFolder::Entry KnownFolder::entry(std::string_view name) const {
    return entryAt(AT_FDCWD, onMachine(name).c_str());
}

std::optional<std::string> KnownFolder::start(std::string_view name, std::size_t length) const {
    OpenFile file(onMachine(name), O_RDONLY);
    std::string room(length, '\0');
    room.resize(file.read(room).size());
    return file.error() == 0 ? std::optional(room) : std::nullopt;
}

bool KnownFolder::holds(std::string_view name, std::string_view content) const {
    OpenFile file(onMachine(name), O_RDONLY);
    std::string room(content.size() + 1, '\0');
    return file.read(room) == content && file.error() == 0;
}

bool KnownFolder::holdsCopy(std::string_view name, const KnownFolder& source, std::string_view sourceName,
                            const Pause& pause) const {
    const Stamp stamp = entry(name).stamp;
    const std::size_t length = std::min(kBlock, static_cast<std::size_t>(stamp.size) + 1);
    OpenFile copy(onMachine(name), O_RDONLY), original(source.onMachine(sourceName), O_RDONLY);
    std::string ours(length, '\0'), theirs(length, '\0');
    for (;; pause()) {
        const std::string_view block = copy.read(ours);
        if (block != original.read(theirs) || copy.error() != 0 || original.error() != 0) return false;
        if (block.size() < length) return true;
    }
}

Outcome KnownFolder::create(std::string_view name, std::string_view content) const {
    NewFile file(onMachine(name));
    file.write(content);
    return outcomeOfChange(name, file.finish());
}

Outcome KnownFolder::createCopy(std::string_view name, const KnownFolder& source, std::string_view sourceName,
                                const Pause& pause) const {
    OpenFile original(source.onMachine(sourceName), O_RDONLY);
    const auto unreadable = [&] { return outcome(joined(source.path_, sourceName), original.error()); };
    if (original.error() != 0) return unreadable();
    NewFile copy(onMachine(name));
    while (copy.writeFrom(original, kBlock)) pause();
    return original.error() != 0 ? unreadable() : outcomeOfChange(name, copy.finish());
}

Outcome KnownFolder::createFolder(std::string_view name) const {
    return outcomeOfChange(name, ::mkdir(onMachine(name).c_str(), 0777) == 0 ? 0 : errno);
}

Outcome KnownFolder::remove(std::string_view name) const {
    const std::string path = onMachine(name);
    if (::unlink(path.c_str()) == 0) return {};
    std::error_code error;
    std::filesystem::remove_all(path, error);
    return outcomeOfChange(name, error.value());
}

}  // namespace files
