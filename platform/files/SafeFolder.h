// Changes a folder whole or not at all: the changes go into a draft beside it, which then takes its place in one step.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>

#include "platform/files/FileLock.h"
#include "platform/files/Files.h"

class SafeFolder {
  public:
    // Takes a path of the program; the folder may be missing. The draft starts with its content, but for links
    // that lead out of it. Raises an error when no draft can be made, or another program has one.
    explicit SafeFolder(std::string folder);
    // Without a commit the folder stays as it was.
    ~SafeFolder();
    SafeFolder(const SafeFolder&) = delete;

    // Ends in a backslash. Its files may share their bytes with those of the folder: replace them, as the functions of
    // files:: do, and never write into one.
    const std::string& draft() const { return draft_; }
    // Whether the draft holds other names or other bytes than the folder.
    bool differs() const;
    // Once. What others have added, changed or deleted in the folder since the draft was made stays so, but for the
    // names that the draft changed too.
    files::Outcome commit();

  private:
    int takeForeignChanges();

    std::string folder_;
    std::string target_, beside_;  // the folder behind any links, and the draft, as paths of the machine
    std::string draft_;
    std::optional<files::FileLock> changing_;             // goes after the draft
    std::map<std::filesystem::path, std::size_t> start_;  // marks of what the draft held at first, by name
};

// Some disks need two steps for a commit. Where a program was killed between them, a folder's former content waits
// under a hidden name: this puts back each such folder that is missing in the parent.
void putBackFolders(const std::string& parent);
