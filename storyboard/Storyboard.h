// The storyboard: a whole course as one Word document, for reviewers who have no Brisa.
#pragma once

#include <string>

#include "common/Progress.h"
#include "document/Project.h"

namespace modTools {

// Whether the file's own extension is "doc" or "docx".
bool isWordDocument(const std::string& path);

// Writes the project as it stands in memory; its pictures are found from the folder of `projectFile`. True when the
// whole document is on the disk. Otherwise the user was told why, and an older document is as it was.
[[nodiscard]] bool gDoWordOutput(Progress& progress, const std::string& documentPath, const std::string& projectFile,
                                 const Project& project);

}  // namespace modTools
