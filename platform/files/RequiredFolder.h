// A folder that must not come back empty after it was renamed or its disk went away: what is written there would seem
// safe, and lie where nobody looks for it.
#pragma once

#include <list>
#include <string>
#include <string_view>

#include "platform/files/Files.h"

namespace files {

// While it lives, createFolders, and with it every copy, makes no folder below a missing one of this path. Only
// createFolder and rename make that one anew.
class RequiredFolder {
  public:
    explicit RequiredFolder(std::string_view path);
    ~RequiredFolder();
    RequiredFolder(const RequiredFolder&) = delete;

  private:
    std::list<std::string>::iterator entry_;
};

// Fails when one of them is missing on the way to the path.
Outcome requiredFoldersOn(std::string_view path);

}  // namespace files
