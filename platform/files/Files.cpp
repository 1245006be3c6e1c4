#include "platform/files/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <map>
#include <memory>

#include "platform/LargeText.h"
#include "platform/Text.h"
#include "platform/files/OpenFile.h"
#include "platform/files/RequiredFolder.h"
#include "platform/files/SafeFile.h"
#include "platform/files/SystemErrors.h"

namespace fs = std::filesystem;

namespace files {
namespace {

int numberOf(int systemError) {
    switch (systemError) {
        case 0:
            return 0;
        case ENOENT:
        case ENOTDIR:
            return errors::kPathNotFound;
        case ENOSPC:
        case EDQUOT:
        case EFBIG:
            return errors::kDiskFull;
        case EIO:
            return errors::kDevice;
        case EBUSY:
        case ETXTBSY:
        case EWOULDBLOCK:  // marked
            return errors::kPermissionDenied;
        default:
            return errors::kNoAccess;
    }
}

bool isFolderPath(std::string_view path) {
    return path.ends_with('\\') || path.ends_with('/');
}

std::string folderOf(std::string_view path) {
    return std::string(path.substr(0, path.find_last_of("\\/") + 1));
}

constexpr std::size_t kBlock = 256 * 1024;

// Hands over a file's content piece by piece until `take` has enough; returns the system's number of a failure.
template <class Take>
int eachBlock(std::string_view path, std::size_t blockSize, Take&& take) {
    if (isFolderPath(path)) return ENOENT;
    OpenFile file(toMachine(path), O_RDONLY | O_NONBLOCK);
    if (file.error() == 0 && !file.isPlainFile()) return ENOENT;
    // Not filled first: most files are far shorter.
    const auto room = std::make_unique_for_overwrite<char[]>(blockSize);
    for (;;) {
        const std::string_view block = file.read({room.get(), blockSize});
        if (block.empty() || !take(block) || block.size() < blockSize) return file.error();
    }
}

int readInto(std::string& content, std::string_view path) {
    reserveLarge(content, static_cast<std::size_t>(std::max(size(path), 0LL)));
    return eachBlock(path, kBlock, [&](std::string_view block) {
        content += block;
        return true;
    });
}

Outcome sourceOutcome(std::string_view path, int systemError) {
    Outcome result = outcome(path, systemError);
    if (result.error == errors::kPathNotFound) result.error = errors::kFileNotFound;
    return result;
}

// Both in lower case.
bool matches(std::string_view name, std::string_view pattern) {
    std::size_t n = 0, p = 0, star = std::string_view::npos, afterStar = 0;
    while (n < name.size()) {
        if (p < pattern.size() && pattern[p] == '*') {
            star = p++;
            afterStar = n;
        } else if (p < pattern.size() && (pattern[p] == '?' || pattern[p] == name[n])) {
            ++p;
            ++n;
        } else if (star != std::string_view::npos) {
            p = star + 1;  // the star takes one character more
            n = ++afterStar;
        } else {
            return false;
        }
    }
    return pattern.find_first_not_of('*', p) == std::string_view::npos;
}

bool isWanted(const std::string& name, const std::string& pattern) {
    if (pattern == "*" || pattern == "*.*") return true;
    if (pattern == "*.") return name.find('.') == std::string::npos;
    return matches(text::lower(name), pattern);
}

std::vector<Entry> listed(std::string_view folder, std::string_view pattern, Listed wanted, std::error_code& error) {
    std::map<std::pair<std::string, std::string>, Entry> sorted;  // by the name in lower case, then as it is
    const std::string lowerPattern = text::lower(pattern);
    for (fs::directory_iterator entry(toMachine(folder), error), end; !error && entry != end; entry.increment(error)) {
        std::error_code unreadable;
        const std::string name = nameFromMachine(entry->path().filename().string());
        const bool isFolder = entry->is_directory(unreadable);
        const bool isFile = entry->is_regular_file(unreadable);
        if (wanted == Listed::PlainFiles && (!isFile || name.starts_with('.'))) continue;
        if (!isWanted(name, lowerPattern)) continue;
        sorted[{text::lower(name), name}] = {name, isFolder, entry->is_symlink(unreadable)};
    }
    std::vector<Entry> entries;
    for (auto& [order, entry] : sorted) entries.push_back(std::move(entry));
    return entries;
}

// Copies one level and goes down; keeps the first failure.
class FolderCopy {
  public:
    FolderCopy(std::string_view source, std::string_view target, const std::function<void()>& step)
        : source_(source), target_(toMachine(target)), step_(step) {}

    void run(const std::string& source, const std::string& target) {
        // Listed before the target is made: it may lie in the source.
        std::error_code error;
        const std::vector<Entry> entries = listed(source, "*", Listed::Everything, error);
        note(outcome(source, error.value()));
        if (error) return;
        if (const Outcome made = createFolders(target); !made) return note(made);
        for (const Entry& entry : entries) copy(entry, joined(source, entry.name), joined(target, entry.name));
    }
    Outcome result() const { return first_; }

  private:
    void copy(const Entry& entry, const std::string& from, const std::string& to) {
        if (entry.isLink && (entry.isFolder || !isInSource(from))) {
            note({errors::kNoAccess, from, "The link leads out of its folder"});
        } else if (entry.isFolder) {
            if (toMachine(from) != target_) run(from, to);
        } else {
            if (step_) step_();
            note(copyFile(from, to, Existing::Replace));
        }
    }
    bool isInSource(const std::string& path) const {
        return !inside(source_, std::string_view(path).substr(joined(source_, "").size())).empty();
    }
    void note(Outcome outcome) {
        if (first_) first_ = std::move(outcome);
    }

    std::string source_, target_;
    const std::function<void()>& step_;
    Outcome first_;
};

}  // namespace

Outcome outcome(std::string_view path, int systemError) {
    if (systemError == 0) return {};
    return {numberOf(systemError), std::string(path), text::fromUtf8(std::generic_category().message(systemError))};
}

std::string Outcome::reason() const {
    return shown(path) + ": " + (detail.empty() ? errors::message(error) : detail);
}

void Outcome::orThrow() const {
    if (error != 0) throw RuntimeError(error, reason());
}

// --- Looking -------------------------------------------------------------------------------------------------------

bool exists(std::string_view path) {
    std::error_code error;
    return !isFolderPath(path) && fs::is_regular_file(toMachine(path), error);
}

bool folderExists(std::string_view path) {
    std::error_code error;
    return fs::is_directory(toMachine(path), error);
}

long long size(std::string_view path) {
    std::error_code error;
    return exists(path) ? static_cast<long long>(fs::file_size(toMachine(path), error)) : 0;
}

std::string nameOnDisk(std::string_view path) {
    return exists(path) ? nameFromMachine(fs::path(toMachine(path)).filename().string()) : std::string();
}

std::vector<Entry> list(std::string_view folder, std::string_view pattern, Listed wanted) {
    std::error_code error;
    return listed(folder, pattern, wanted, error);
}

std::string firstMatch(std::string_view folder, std::string_view pattern) {
    const std::vector<Entry> entries = list(folder, pattern);
    return entries.empty() ? std::string() : entries.front().name;
}

// --- Reading and writing -------------------------------------------------------------------------------------------

std::string read(std::string_view path) {
    std::string content;
    sourceOutcome(path, readInto(content, path)).orThrow();
    return content;
}

std::string start(std::string_view path, std::size_t length) {
    std::string content;
    const int failure = eachBlock(path, std::min(length, kBlock), [&](std::string_view block) {
        content += block.substr(0, length - content.size());
        return content.size() < length;
    });
    sourceOutcome(path, failure).orThrow();
    return content;
}

static Outcome replace(std::string_view path, std::string_view content, SafeFile::Flush flush) {
    if (isFolderPath(path)) return outcome(path, EISDIR);
    SafeFile file(toMachine(path));
    file.write(content);
    return outcome(path, file.commit(flush));
}

Outcome write(std::string_view path, std::string_view content) {
    return replace(path, content, SafeFile::Flush::Yes);
}

Outcome writeUnflushed(std::string_view path, std::string_view content) {
    return replace(path, content, SafeFile::Flush::No);
}

Outcome change(std::string_view path, const std::function<std::string(const std::string&)>& changed) {
    SafeFile file(toMachine(path));
    std::string before;
    const int unreadable = exists(path) ? readInto(before, path) : 0;
    if (unreadable != 0) return outcome(path, unreadable);
    const std::string after = changed(before);
    if (after == before && file.error() == 0) return {};
    file.write(after);
    return outcome(path, file.commit());
}

// --- Changing ------------------------------------------------------------------------------------------------------

Outcome createFolder(std::string_view path) {
    return outcome(path, ::mkdir(toMachine(path).c_str(), 0777) == 0 ? 0 : errno);
}

Outcome createPrivateFolder(std::string_view path) {
    return outcome(path, ::mkdir(toMachine(path).c_str(), 0700) == 0 ? 0 : errno);
}

Outcome createFolders(std::string_view path) {
    if (const Outcome there = requiredFoldersOn(path); !there) return there;
    std::error_code error;
    fs::create_directories(toMachine(path), error);
    return outcome(path, error.value());
}

Outcome removeFile(std::string_view path) {
    if (::unlink(toMachine(path).c_str()) == 0 || errno == ENOENT) return {};
    return outcome(path, errno);
}

Outcome removeFolder(std::string_view path) {
    // A whole drive never goes, whatever an empty name made of a path.
    const std::string machinePath = toMachine(path);
    for (const std::string& drive : drives()) {
        if (machinePath == toMachine(drive)) return outcome(path, EPERM);
    }
    std::error_code error;
    fs::remove_all(machinePath, error);
    return outcome(path, error.value());
}

Outcome rename(std::string_view from, std::string_view to) {
    const std::string source = toMachine(from), target = toMachine(to);
    std::error_code error;
    if (fs::exists(fs::symlink_status(target, error))) return outcome(to, EEXIST);
    fs::rename(source, target, error);
    return outcome(from, error.value());
}

Outcome copyFile(std::string_view source, std::string_view target, Existing existing) {
    const bool replaces = exists(target);
    if (replaces && existing == Existing::Keep) return {};
    if (!exists(source)) return sourceOutcome(source, ENOENT);
    if (const Outcome made = createFolders(folderOf(target)); !made) return made;
    SafeFile copy(toMachine(target));
    const int failure = eachBlock(source, kBlock, [&](std::string_view block) {
        copy.write(block);
        return copy.error() == 0;
    });
    if (failure != 0) return sourceOutcome(source, failure);
    // A new copy can be made again from its source, so it need not wait for the disk.
    return outcome(target, copy.commit(replaces ? SafeFile::Flush::Yes : SafeFile::Flush::No));
}

Outcome copyFolder(std::string_view source, std::string_view target, const std::function<void()>& step) {
    FolderCopy copy(source, target, step);
    copy.run(std::string(source), std::string(target));
    return copy.result();
}

// --- Marks ---------------------------------------------------------------------------------------------------------

// Only the first of two programs gets the exclusive lock. It keeps a shared one, since locks are binding on Windows
// shares: nobody, this program included, could read the file.
Mark::Mark(std::string_view path)
    : file_(::open(toMachine(path).c_str(), O_RDWR | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600)) {
    if (file_ < 0 || ::flock(file_, LOCK_EX | LOCK_NB) != 0 || ::flock(file_, LOCK_UN) != 0 ||
        ::flock(file_, LOCK_SH | LOCK_NB) != 0) {
        const Outcome failure = outcome(path, errno);
        if (file_ >= 0) ::close(file_);
        failure.orThrow();
    }
}

Mark::~Mark() {
    ::close(file_);
}

bool Mark::isAt(std::string_view path) const {
    struct stat own {};
    struct stat there {};
    return ::fstat(file_, &own) == 0 && ::lstat(toMachine(path).c_str(), &there) == 0 && own.st_dev == there.st_dev &&
           own.st_ino == there.st_ino;
}

bool isMarked(std::string_view path) {
    const int file = ::open(toMachine(path).c_str(), O_RDONLY | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC);
    if (file < 0) return errno != ENOENT;  // a mark of another user
    const bool marked = ::flock(file, LOCK_EX | LOCK_NB) != 0;
    ::close(file);
    return marked;
}

}  // namespace files
