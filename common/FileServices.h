// Files and folders as the commands of the program handle them: what fails is told to the user, and the result is true
// only when everything was done.
#pragma once

#include <string>
#include <vector>

#include "common/Progress.h"
#include "platform/files/Files.h"

namespace modSetup {

inline bool FolderExists(const std::string& path) {
    return files::folderExists(path);
}
inline bool FileExists(const std::string& path) {
    return files::exists(path);
}
// Whether both files exist and have the same length.
bool Compare(const std::string& path1, const std::string& path2);

// Makes one level; true only when this call made it. `message` opens the box that tells of a missing permission.
bool CreateFolder(const std::string& path, const std::string& message);
// Deleting what is missing succeeds.
bool DelFolder(const std::string& path);
bool delFile(const std::string& path);
// Does nothing unless the folder exists and the new name is free.
bool RenameFolder(const std::string& folder, const std::string& newFolder);

}  // namespace modSetup

namespace modFileMan {

struct clsFile {
    std::string stlong;   // the full path
    std::string stShort;  // the name alone
};
struct clsSubFold {
    std::string path;  // without a closing backslash
    std::string name;
};
// One level of a folder. The subfolders stand among the files too.
struct clsFold {
    std::vector<clsFile> files;
    std::vector<clsSubFold> subFolders;
};
clsFold apiFolderGet(const std::string& folder);

// Copies everything in a folder into another, which is made when missing; files there are replaced. A caption is shown
// as the progress's text, and events run between two files.
bool apiFolderCopy(const std::string& source, const std::string& target, const std::string& caption,
                   const std::string& message, Progress& progress);
bool apiFolderCopy(const std::string& source, const std::string& target, const std::string& message);

}  // namespace modFileMan

namespace modMain {

// Copies one file. Unless forced, an existing target stays, which is a success.
bool CopyFileShell(const std::string& source, const std::string& target, bool force);

// Deletes the plain files of a folder that no text of the keep list names: exactly, as the full path, or as a part of
// it.
bool gRemoveFilesFromFolder(const std::string& folder, const std::vector<std::string>& keep, bool exact);

}  // namespace modMain

namespace modImageManip {

// Lets the user pick a folder; "" after Cancel.
std::string gBrowseForFolder(const std::string& start);

}  // namespace modImageManip
