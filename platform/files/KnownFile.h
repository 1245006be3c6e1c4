// A file as this program last read or wrote it, to notice when another program has changed it since.
#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

#include "platform/files/KnownFolder.h"

namespace files {

class KnownFile {
  public:
    // As the functions of files:: with these names. `letGo` runs directly before the old file is replaced. Of a link
    // that leads nowhere, the failure names the end: the disk there may be away.
    std::string read(std::string_view path);
    Outcome write(std::string_view path, std::string_view content, const std::function<void()>& letGo = {});

    // Whether the path leads to content that was neither read nor written here. A missing file has none to lose.
    bool isForeign(std::string_view path) const;

  private:
    Stamp stamp_;
    std::size_t content_ = 0;  // its hash
};

}  // namespace files
