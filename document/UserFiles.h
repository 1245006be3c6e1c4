// The files of the user that a project's pages name: media in its images\user\ folder, documents in included_files\.
#pragma once

#include <vector>

#include "common/MediaFiles.h"
#include "document/Project.h"

// One use of a file by a player.
struct PlayedFile {
    std::string name;
    int entry = 0;  // in the page index
    enum As { Sound, Video, Flash } as = Sound;
};

// In the order of the course. Each name stands once, as it is stored, with the first page that has it; the last two
// lists hold every use.
struct UserFiles {
    std::vector<UserFileEntry> images;
    std::vector<UserFileEntry> included;  // texts link to them
    std::vector<UserFileEntry> outside;   // texts link to their places on a disk, from where no course takes them
    std::vector<PlayedFile> played;       // those of `images` that a player plays
};

namespace modPage {

// A name may lead to no file, or out of its folder.
UserFiles Publish_CreatePreview_GetUserImages(const Project& project);

}  // namespace modPage

// Old projects store full paths. Where such a file lies in the project, the page names it from now on as the others do.
void useNamesInProject(Project& project, const MediaFolders& folders);
