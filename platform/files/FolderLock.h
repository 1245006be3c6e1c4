// For the files of the layer: a lock on a folder, which other programs respect that ask for it.
#pragma once

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>

namespace files {

class FolderLock {
  public:
    // A path of the machine, and the kind of the system's `flock`.
    FolderLock(const std::filesystem::path& folder, int kind)
        : folder_(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)),
          refused_(::flock(folder_, kind) != 0 && errno == EWOULDBLOCK) {}
    ~FolderLock() {
        if (folder_ >= 0) ::close(folder_);
    }
    FolderLock(const FolderLock&) = delete;

    // Only when another program has the lock. Some network disks know none; there the work goes on without one.
    bool refused() const { return refused_; }

  private:
    int folder_;
    bool refused_;
};

}  // namespace files
