// While it lives, the disk takes no file that is longer than the given number of bytes.
#pragma once

#include <sys/resource.h>

#include <csignal>

class FullDisk {
  public:
    explicit FullDisk(rlim_t longestFile) {
        std::signal(SIGXFSZ, SIG_IGN);
        ::getrlimit(RLIMIT_FSIZE, &former_);
        const rlimit small{longestFile, former_.rlim_max};
        ::setrlimit(RLIMIT_FSIZE, &small);
    }
    ~FullDisk() { ::setrlimit(RLIMIT_FSIZE, &former_); }
    FullDisk(const FullDisk&) = delete;

  private:
    rlimit former_{};
};
