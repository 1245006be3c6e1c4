#include "platform/KnownFolder.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/sendfile.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <utility>

#include "platform/SystemErrors.h"

namespace files {
namespace {

constexpr std::size_t kBlock = 1024 * 1024;

class OpenFile {
  public:
    OpenFile(const std::string& path, int flags)
        : file_(::open(path.c_str(), flags | O_CLOEXEC, 0666)), error_(file_ < 0 ? errno : 0) {}
    ~OpenFile() {
        if (file_ >= 0) ::close(file_);
    }
    OpenFile(const OpenFile&) = delete;

    int error() const { return error_; }
    // Shorter than `length` at the end of the file and after a failure.
    std::string read(std::size_t length) {
        std::string block(length, '\0');
        std::size_t filled = 0;
        while (filled < length && moved(filled, ::read(file_, block.data() + filled, length - filled))) continue;
        block.resize(filled);
        return block;
    }
    void write(std::string_view bytes) {
        std::size_t done = 0;
        while (done < bytes.size() && moved(done, ::write(file_, bytes.data() + done, bytes.size() - done))) continue;
    }
    // Appends the next block of the other file; false when there is no more to do.
    bool writeBlockOf(OpenFile& source) {
        std::size_t done = 0;
        while (done < kBlock && moved(done, ::sendfile(file_, source.file_, nullptr, kBlock - done))) continue;
        if (error_ != EINVAL && error_ != ENOSYS) return error_ == 0 && done == kBlock;
        // Not every kind of disk hands bytes over by itself.
        error_ = 0;
        const std::string block = source.read(kBlock);
        write(block);
        return error_ == 0 && block.size() == kBlock;
    }
    // Some network disks tell only now that they are full.
    void close() {
        if (::close(std::exchange(file_, -1)) != 0 && error_ == 0) error_ = errno;
    }

  private:
    // Counts what a call of the system moved; true when another call may move more.
    bool moved(std::size_t& sum, ssize_t count) {
        if (count > 0) sum += static_cast<std::size_t>(count);
        if (count < 0 && errno != EINTR && error_ == 0) error_ = errno;
        return count != 0 && error_ == 0;
    }

    int file_;
    int error_;
};

// Goes again unless it was finished.
class NewFile : public OpenFile {
  public:
    explicit NewFile(const std::string& path)
        : OpenFile(path, O_WRONLY | O_CREAT | O_EXCL), unfinished_(error() == 0 ? path : "") {}
    ~NewFile() {
        if (!unfinished_.empty()) ::unlink(unfinished_.c_str());
    }
    int finish() {
        if (error() == 0) close();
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

Outcome KnownFolder::outcomeOf(std::string_view name, int systemError) const {
    return systemError == 0 ? Outcome() : outcome(joined(path_, name), systemError);
}

Outcome KnownFolder::list(Entries& entries) const {
    DIR* const folder = ::opendir(machinePath_.c_str());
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

bool KnownFolder::holds(std::string_view name, std::string_view content) const {
    OpenFile file(onMachine(name), O_RDONLY);
    return file.read(content.size() + 1) == content && file.error() == 0;
}

bool KnownFolder::holdsCopy(std::string_view name, const KnownFolder& source, std::string_view sourceName,
                            const Pause& pause) const {
    const Stamp stamp = entry(name).stamp;
    const std::size_t length = std::min(kBlock, static_cast<std::size_t>(stamp.size) + 1);
    OpenFile copy(onMachine(name), O_RDONLY), original(source.onMachine(sourceName), O_RDONLY);
    for (;; pause()) {
        const std::string block = copy.read(length);
        if (block != original.read(length) || copy.error() != 0 || original.error() != 0) return false;
        if (block.size() < length) return true;
    }
}

Outcome KnownFolder::create(std::string_view name, std::string_view content) const {
    NewFile file(onMachine(name));
    file.write(content);
    return outcomeOf(name, file.finish());
}

Outcome KnownFolder::createCopy(std::string_view name, const KnownFolder& source, std::string_view sourceName,
                                const Pause& pause) const {
    OpenFile original(source.onMachine(sourceName), O_RDONLY);
    if (original.error() != 0) return source.outcomeOf(sourceName, original.error());
    NewFile copy(onMachine(name));
    while (copy.writeBlockOf(original)) pause();
    return original.error() != 0 ? source.outcomeOf(sourceName, original.error()) : outcomeOf(name, copy.finish());
}

Outcome KnownFolder::createFolder(std::string_view name) const {
    return outcomeOf(name, ::mkdir(onMachine(name).c_str(), 0777) == 0 ? 0 : errno);
}

Outcome KnownFolder::remove(std::string_view name) const {
    const std::string path = onMachine(name);
    if (::unlink(path.c_str()) == 0) return {};
    std::error_code error;
    std::filesystem::remove_all(path, error);
    return outcomeOf(name, error.value());
}

}  // namespace files
