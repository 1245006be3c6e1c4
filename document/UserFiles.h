// The files of the user that a project's pages name: media in its images\user\ folder, documents in included_files\.
#pragma once

#include <vector>

#include "common/MediaFiles.h"
#include "document/Project.h"

struct UserFiles {
    std::vector<UserFileEntry> images;
    std::vector<UserFileEntry> included;  // texts link to them
};

namespace modPage {

// Each name once, as it is stored. A name may lead to no file, or out of its folder.
UserFiles Publish_CreatePreview_GetUserImages(const Project& project);

}  // namespace modPage
