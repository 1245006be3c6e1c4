#include "platform/files/SafeFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <tuple>
#include <utility>

#include "platform/files/MachinePaths.h"
#include "platform/files/OpenFile.h"

namespace fs = std::filesystem;

namespace {

constexpr int kPatience = 500;  // tries of 10 ms each

enum class Leftover { Gone, InUse, Stays };

// Removes what a killed program left behind. It may be another user's.
Leftover clearAway(const std::string& path) {
    constexpr int kFlags = O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC;
    int file = ::open(path.c_str(), O_WRONLY | kFlags);
    if (file < 0) file = ::open(path.c_str(), O_RDONLY | kFlags);
    if (file < 0) return errno == ENOENT ? Leftover::Gone : Leftover::Stays;
    Leftover result = Leftover::InUse;
    // One with a second name is no draft, and may be locked for hours: an open project is.
    struct stat found {};
    if (::fstat(file, &found) == 0 && found.st_nlink > 1) {
        result = Leftover::Stays;
    } else if (files::lock(file, path)) {
        result = ::unlink(path.c_str()) == 0 ? Leftover::Gone : Leftover::Stays;
    }
    ::close(file);
    return result;
}

// Where the links of a name end; "" when no file is there: its disk may be away, and a stranger's may lead anywhere.
std::string behindLinks(const fs::path& path) {
    std::error_code error;
    return fs::is_symlink(path, error) ? fs::canonical(path, error).string() : path.string();
}

}  // namespace

SafeFile::SafeFile(std::string machinePath) : path_(behindLinks(std::move(machinePath))) {
    beside_ = files::besideOf(path_);
    if (path_.empty()) {
        error_ = ENOENT;
    } else {
        open();
    }
}

SafeFile::~SafeFile() {
    if (file_ < 0) return;
    ::unlink(beside_.c_str());
    ::close(file_);
}

// The file beside is the lock too. Where something else has its name for good, every program goes on to the same next
// one.
void SafeFile::open() {
    int names = 1;
    for (int tries = 0; tries < kPatience; ++tries) {
        file_ = ::open(beside_.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
        if (file_ >= 0 && files::lock(file_, beside_)) {
            if (!keepAccess()) error_ = errno;
            return;
        }
        if (file_ >= 0) {
            ::close(std::exchange(file_, -1));  // another program took it for a leftover
            continue;
        }
        if (errno != EEXIST) {
            error_ = errno;
            return;
        }
        const Leftover found = clearAway(beside_);
        if (found == Leftover::Stays) beside_ = files::besideOf(path_, "." + std::to_string(++names) + ".new");
        if (found == Leftover::InUse) ::usleep(10'000);
    }
    error_ = EBUSY;
}

// The new file gets the old one's group and permissions, and a read-only file is not replaced, not even by the system's
// owner.
bool SafeFile::keepAccess() {
    struct stat old {};
    struct stat mine {};
    if (::stat(path_.c_str(), &old) != 0) return errno == ENOENT;
    errno = S_ISDIR(old.st_mode) ? EISDIR : EACCES;
    if (!S_ISREG(old.st_mode) || files::isReadOnly(path_)) return false;
    // Only the system's owner may give a file away, and only a member of a group may give it to that.
    if (::fchown(file_, old.st_uid, old.st_gid) != 0) std::ignore = ::fchown(file_, static_cast<uid_t>(-1), old.st_gid);
    // Some network disks have no permissions to set; there every file has the same ones.
    const bool same = ::fstat(file_, &mine) == 0 && mine.st_mode == old.st_mode;
    return same || ::fchmod(file_, old.st_mode & 0777) == 0;
}

void SafeFile::write(std::string_view bytes) {
    if (error_ == 0) error_ = files::writeAll(file_, bytes);
}

int SafeFile::commit(Flush flush, const std::function<void()>& letGo) {
    if (error_ == 0 && flush == Flush::Yes && ::fsync(file_) != 0) error_ = errno;
    if (error_ == 0 && letGo) letGo();
    if (error_ == 0 && ::rename(beside_.c_str(), path_.c_str()) != 0) error_ = errno;
    if (error_ != 0) return error_;
    if (flush == Flush::Yes) files::flushFolderOf(path_);
    // Some network disks tell only now that they are full.
    if (::close(file_) != 0) error_ = errno;
    file_ = -1;
    return error_;
}
