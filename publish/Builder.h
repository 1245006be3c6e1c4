// Turns a project into a course of one of the three designs: a folder that any web server can serve.
#pragma once

#include <string>
#include <vector>

#include "common/Progress.h"
#include "common/ProjectFolders.h"
#include "output/PublishSettings.h"
#include "platform/Records.h"
#include "publish/Scoring.h"

struct Project;
class WebCopies;

struct BuildOrder {
    PublishSettings settings;
    bool bCopyResources = true;  // false: of the installation's files only those that the course lacks
    ProjectFolders source;
    // Made when it is missing. The build owns it: what does not belong to the course goes from its subfolders.
    PublishFolders folders;
    std::string projectName;                     // of the project's file, without the extension
    Records<ScoringSettings> garrScoringSingle;  // record 1 scores a single-SCO package
    Records<ScoringSettings> garrScoringMulti;   // one for each section of a multi-SCO package that is scored
    // Makes videos, Flash films and odd sounds playable; without it they ship as they are. A build that does not wait
    // leaves it the work, and writes pages that say so.
    WebCopies* copies = nullptr;
    bool waitsForCopies = true;
};

// Converts to true only when the whole course is in its folder. Each text is one sentence for the designer.
struct [[nodiscard]] BuildResult {
    std::vector<std::string> failures;
    std::vector<std::string> warnings;  // what is missing or wrong in a course that is still whole
    bool stopped = false;               // by the user; the folder has no index page then

    explicit operator bool() const { return failures.empty() && !stopped; }
};

namespace modPage {

// Writes the pages that are marked as changed, and all that are not what they would be in a new folder: after other
// settings, a moved question or a replaced picture. A mark on the root writes every page. Clears the marks of what it
// wrote. Shows no box, and fails while another build runs.
BuildResult new_Publish_CreatePreview(Project& project, const BuildOrder& order, Progress& progress);

// The same for the two older designs. A page whose template the design lacks gets a warning and no file.
// The classic design, a frameset.
BuildResult Publish_CreatePreview(Project& project, const BuildOrder& order, Progress& progress);
// The accessible text version. It makes every page, from a copy of the project, whose marks stay.
BuildResult Publish_CreatePreview2(const Project& project, const BuildOrder& order, Progress& progress);

}  // namespace modPage
