// Makes a folder whole or not at all: it is filled under a hidden name beside its own, which it then gets in one step.
#pragma once

#include <optional>
#include <string>

#include "platform/files/Files.h"
#include "platform/files/FolderLock.h"

class NewFolder {
  public:
    // Takes a path of the program. What a killed program left under the hidden name goes. Raises an error when nothing
    // can be made there, or another program is making this folder.
    explicit NewFolder(std::string folder);
    // Without a commit nothing remains.
    ~NewFolder();
    NewFolder(const NewFolder&) = delete;

    const std::string& draft() const { return draft_; }
    // Replaces nothing that has the name by now.
    files::Outcome commit();

  private:
    std::string folder_, draft_;
    std::optional<files::FolderLock> filling_;
};
