// For the files of the layer: a lock that is a file of its own, and goes with it. More network disks show it to other
// machines than a lock on a folder, and the folder that it stands for can be renamed.
#pragma once

#include <string>

namespace files {

class FileLock {
  public:
    // A path of the machine. Waits a moment, since most programs that have a lock are soon done.
    explicit FileLock(const std::string& path);
    ~FileLock();
    FileLock(const FileLock&) = delete;

    // Only when another program has the lock. Where no such file can be made, the work goes on without one.
    bool refused() const { return refused_; }

  private:
    const std::string path_;
    int file_ = -1;
    bool refused_ = false;
};

}  // namespace files
