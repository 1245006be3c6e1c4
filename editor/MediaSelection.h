// Lets the user choose a media file for a page and brings it into the project.
#pragma once

#include <string>

#include "common/ProjectFolders.h"
#include "platform/Questions.h"

namespace modVersion6 {

// `kind` completes the title "Please select …". `field` gets the name that the file has in the project's user images;
// `startFolder` is where the dialog opens, and becomes the folder of the chosen file. False after Cancel or a failure.
bool gDoImageFlashSelect(questions::FileDialog& CD, const std::string& filter, const std::string& kind,
                         std::string& field, std::string& startFolder, const ProjectFolders& project,
                         const PublishFolders& working);

}  // namespace modVersion6
