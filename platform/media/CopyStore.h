// A folder that keeps web copies from one run of the program to the next. Anybody may empty it at any time, and other
// files in it are left alone.
#pragma once

#include <optional>
#include <string>

#include "platform/files/KnownFolder.h"
#include "platform/media/WebCopy.h"

namespace converter {

// What a copy is made of. A file that was replaced is another original.
struct Original {
    WebCopy::Kind kind = WebCopy::Kind::Video;
    std::string path;
    files::Stamp stamp;

    // Names its copy among all: by path, size, time and the version of the recipes.
    std::string copyName() const;
};

// Beside each copy lies a note. It holds the flaws of the original, and its time is that of the copy's last use.
class CopyStore {
  public:
    explicit CopyStore(const std::string& folder) : folder_(folder) {}
    // In the user's cache folder.
    static CopyStore ofUser();
    const files::KnownFolder& folder() const { return folder_; }

    // The flaws of the original, mostly ""; nothing without a copy. Counts as a use.
    std::optional<std::string> use(const Original& original) const;

    std::unique_ptr<WebCopy> start(const Programs& programs, const Original& original) const;
    // For one that has ended well.
    files::Outcome keep(WebCopy& copy, const Original& original) const;

    // Removes what was not used for 60 days, and what a killed program left unfinished.
    void tidy() const;

  private:
    std::string pathOf(const std::string& name) const { return files::joined(folder_.path(), name); }

    files::KnownFolder folder_;
};

}  // namespace converter
