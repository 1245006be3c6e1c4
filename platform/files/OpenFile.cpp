#include "platform/files/OpenFile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/sendfile.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <utility>

namespace files {
namespace {

// A call of the system may move fewer bytes than it was asked for. `move` is told how many are done, and is called
// until all are, the file ends or `error` is set.
template <class Move>
std::size_t moveBytes(std::size_t length, int& error, Move move) {
    std::size_t done = 0;
    while (done < length && error == 0) {
        const ssize_t count = move(done);
        if (count == 0) break;
        if (count > 0) done += static_cast<std::size_t>(count);
        if (count < 0 && errno != EINTR) error = errno;
    }
    return done;
}

}  // namespace

int writeAll(int file, std::string_view bytes) {
    int error = 0;
    const std::size_t written = moveBytes(
        bytes.size(), error, [&](std::size_t done) { return ::write(file, bytes.data() + done, bytes.size() - done); });
    return error == 0 && written < bytes.size() ? ENOSPC : error;
}

// Whoever held the lock before has renamed or removed the file meanwhile, so a lock counts only when the name still
// leads to the locked file.
bool lock(int file, const std::string& path) {
    // Some network disks know no locks; there the work goes on without one.
    if (::flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) return false;
    struct stat locked {};
    struct stat named {};
    return ::fstat(file, &locked) == 0 && ::lstat(path.c_str(), &named) == 0 && locked.st_ino == named.st_ino &&
           locked.st_dev == named.st_dev;
}

OpenFile::OpenFile(const std::string& path, int flags)
    : file_(::open(path.c_str(), flags | O_CLOEXEC, 0666)), error_(file_ < 0 ? errno : 0) {}

OpenFile::~OpenFile() {
    close();
}

bool OpenFile::isPlainFile() const {
    struct stat state {};
    return ::fstat(file_, &state) == 0 && S_ISREG(state.st_mode);
}

std::string_view OpenFile::read(std::span<char> room) {
    const auto next = [&](std::size_t done) { return ::read(file_, room.data() + done, room.size() - done); };
    return {room.data(), moveBytes(room.size(), error_, next)};
}

void OpenFile::write(std::string_view bytes) {
    if (error_ == 0) error_ = writeAll(file_, bytes);
}

bool OpenFile::writeFrom(OpenFile& source, std::size_t length) {
    if (error_ != 0) return false;
    std::size_t written = moveBytes(
        length, error_, [&](std::size_t done) { return ::sendfile(file_, source.file_, nullptr, length - done); });
    // Not every kind of disk hands bytes over by itself.
    if (error_ == EINVAL || error_ == ENOSYS) {
        std::string room(length, '\0');
        const std::string_view block = source.read(room);
        error_ = writeAll(file_, block);
        written = block.size();
    }
    return error_ == 0 && written == length;
}

void OpenFile::close() {
    if (file_ >= 0 && ::close(std::exchange(file_, -1)) != 0 && error_ == 0) error_ = errno;
}

}  // namespace files
