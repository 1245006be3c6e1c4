// While it lives, a file or folder has only the given permissions, and they hold for the system's owner too.
#pragma once

#include <linux/capability.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <array>
#include <filesystem>

class ClosedPath {
  public:
    ClosedPath(const std::filesystem::path& path, mode_t mode)
        : path_(path), permissions_(std::filesystem::status(path).permissions()) {
        std::filesystem::permissions(path_, static_cast<std::filesystem::perms>(mode));
        ::syscall(SYS_capget, &thisThread_, rights_.data());
        auto fewer = rights_;
        fewer[0].effective &= ~(1U << CAP_DAC_OVERRIDE | 1U << CAP_DAC_READ_SEARCH);
        ::syscall(SYS_capset, &thisThread_, fewer.data());
    }
    ~ClosedPath() {
        ::syscall(SYS_capset, &thisThread_, rights_.data());
        std::error_code gone;
        std::filesystem::permissions(path_, permissions_, gone);
    }
    ClosedPath(const ClosedPath&) = delete;

  private:
    std::filesystem::path path_;
    std::filesystem::perms permissions_;
    __user_cap_header_struct thisThread_{_LINUX_CAPABILITY_VERSION_3, 0};
    std::array<__user_cap_data_struct, _LINUX_CAPABILITY_U32S_3> rights_{};
};
