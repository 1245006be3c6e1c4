// The whole way from the designer's choices to the finished ZIP file.
#pragma once

#include <string>
#include <vector>

#include "document/Project.h"
#include "publish/Builder.h"

struct ZipMessage {
    bool IsError = false;  // otherwise a warning
    int Code = 0;          // 0 for none
    std::string Text;
};

struct [[nodiscard]] PublishResult {
    std::string stOutputFolder;
    std::string stZipName;
    bool written = false;  // otherwise an older archive of that name is as it was
    std::vector<ZipMessage> garrZipMessages;

    // True only when the archive is written and there is nothing to warn of.
    explicit operator bool() const { return written && garrZipMessages.empty(); }
    // What is wrong, for the designer, a line each; empty after a success.
    std::string issues() const;
};

namespace modPublish {

// DEC_05_2026 and a backslash.
std::string todaysFolder();

// The scoring that a package has until the designer changes it.
void setDefaultScoring(BuildOrder& order, const Project& project);

// Builds the whole course into the order's folders, and packs it into today's folder in the project's publish folder.
// Shows no box.
PublishResult publishCourse(Project& project, const BuildOrder& order, Progress& progress);

}  // namespace modPublish
