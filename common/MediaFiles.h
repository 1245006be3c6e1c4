// The media files that a user attaches to a project: the names they are kept under, and their way into the project.
#pragma once

#include <string>
#include <vector>

#include "common/ProjectFolders.h"

// One file that a project or a course needs from its folder of user files.
struct UserFileEntry {
    std::string FileName;  // without its folder
    int entry = 0;         // in the page index, of a page or section that names it; 0 for the project itself
};

// The name in the project's user images of a file that is stored with a path, perhaps that of its original; "" when it
// is not there.
std::string nameInProject(const std::string& storedPath, const MediaFolders& project);

namespace modPage {

// The name under which a chosen file is kept: blanks become "_", punctuation goes. Flash movies keep theirs, if a
// course can hold it.
std::string gMediaFileName_Clean(const std::string& fileName);

}  // namespace modPage

namespace modWrite {

// The other Flash files of a folder that belong to a skin: "player.swf" and "player2.swf" to "player_skin.swf". Files
// that are listed already are left out; a file that is no skin has none.
std::vector<std::string> updateFolder_UserImages_Skins(const std::string& skinName,
                                                       const std::vector<UserFileEntry>& listed,
                                                       const std::string& folder);
// Adds those of every skin in the list to it.
void addSkinCompanions(std::vector<UserFileEntry>& list, const std::string& folder);

}  // namespace modWrite

namespace modMain {

enum class FolderKind { IMAGES_USR, IMAGES_SYS, TEMP_USR, TEMP_SYS };

// Copies a chosen file into the folder of that kind, of the project or of its working copy; a file that is there
// already stays. The companions of a Flash skin go into the project's user images. True when every file is in place.
bool CopyFiles(const std::string& file, FolderKind kind, const MediaFolders& project, const MediaFolders& working);

}  // namespace modMain
