// The designs of older versions: a folder of pictures in the installation for each design number. No command uses them.
#pragma once

#include <string>

#include "editor/project/OpenProject.h"

struct DesignFolder {
    std::string stCaption;
    std::string stFolder;  // below design\ of the installation
};
// By design number. No such design is installed, so nothing fills it.
inline Records<DesignFolder> garrDesignFolders;

// Copies the pictures of the project's design over those of the project and of its preview.
void updateDesignFiles(OpenProject& open);
