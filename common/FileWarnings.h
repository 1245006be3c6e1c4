// Tells the user which files or folders failed: one box each, or one box for a whole piece of work.
#pragma once

#include <string>
#include <vector>

#include "platform/files/Files.h"

// While an object of this class lives, failures are gathered; at its end one box lists them. Inside another one it
// leaves the box to that.
class FileWarnings {
  public:
    FileWarnings();
    ~FileWarnings();
    FileWarnings(const FileWarnings&) = delete;

    // Returns whether the operation succeeded; tells the user when not. `failed` is "Could not copy" or the like.
    static bool succeeded(const files::Outcome& outcome, const std::string& failed);
    // Tells the user now, or at the end of the work that gathers. Error reports come this way too.
    static void tell(const std::string& warning);

    // What was gathered so far, for work that tells of it in its own way; no box lists it any more.
    std::vector<std::string> take();

  private:
    std::vector<std::string> lines_;
};
