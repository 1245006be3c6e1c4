#include "platform/files/GrowingFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <tuple>
#include <utility>

#include "platform/files/Files.h"
#include "platform/files/OpenFile.h"

namespace files {

GrowingFile::GrowingFile(const std::string& path, std::string_view start) : size_(std::ssize(start)) {
    if (!write(path, start)) return;
    const std::string machinePath = toMachine(path);
    file_ = ::open(machinePath.c_str(), O_WRONLY | O_CLOEXEC);
    if (isOpen() || errno != EOPNOTSUPP) return;
    // A network disk that the file manager has connected lets a file be written only when it is emptied first.
    connectedPath_ = path;
    file_ = ::open(machinePath.c_str(), O_WRONLY | O_TRUNC | O_CLOEXEC);
    if (isOpen() && !writeAt(0, start)) ::close(std::exchange(file_, -1));
}

GrowingFile::~GrowingFile() {
    if (isOpen()) ::close(file_);
}

bool GrowingFile::append(std::string_view bytes, int block) {
    if (writeAt(size_, bytes)) {
        size_ += std::ssize(bytes);
        return true;
    }
    const long long written = std::max(0LL, ::lseek(file_, 0, SEEK_CUR) - size_);
    size_ += written - written % block;
    std::ignore = ::ftruncate(file_, size_);
    return false;
}

bool GrowingFile::replaceStart(std::string_view start) {
    return writeAt(0, start);
}

bool GrowingFile::close() {
    const bool flushed = ::fsync(file_) == 0;
    if (::close(std::exchange(file_, -1)) != 0 || !flushed) return false;
    // Some servers get the bytes only now, and nobody says whether they took them.
    return connectedPath_.empty() || files::size(connectedPath_) == size_;
}

bool GrowingFile::writeAt(long long position, std::string_view bytes) {
    return ::lseek(file_, position, SEEK_SET) == position && writeAll(file_, bytes) == 0;
}

}  // namespace files
