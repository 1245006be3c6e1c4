#include "platform/files/FileLock.h"

#include <fcntl.h>
#include <unistd.h>

#include <utility>

#include "platform/files/OpenFile.h"

namespace files {

FileLock::FileLock(const std::string& path) : path_(path) {
    constexpr int kPatience = 30;  // tries of 10 ms each
    for (int tries = 0; tries < kPatience; ++tries) {
        file_ = ::open(path_.c_str(), O_WRONLY | O_CREAT | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC, 0666);
        if (file_ < 0) file_ = ::open(path_.c_str(), O_RDONLY | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC);  // another user's
        if (file_ < 0 || lock(file_, path_)) return;
        ::close(std::exchange(file_, -1));
        ::usleep(10'000);
    }
    refused_ = true;
}

FileLock::~FileLock() {
    if (file_ < 0) return;
    ::unlink(path_.c_str());
    ::close(file_);
}

}  // namespace files
