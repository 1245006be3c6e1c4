// The nine projects that were opened or saved last, as the foot of the File menus offers them.
#pragma once

#include <string>
#include <vector>

namespace modRecent {

struct RecentFile {
    std::string entry;    // "<folder>|<name>", as the settings keep it
    std::string caption;  // "1. C:\Courses\Safety\Safety.qx6"; the entry itself when the project is gone
};
// The latest first, as many as the user wants to see.
std::vector<RecentFile> GetRecentFiles();
// Makes a project the latest one.
void WriteRecentFiles(const std::string& folder, const std::string& name);

// The project file of an entry, or "" when there is none.
std::string GetRecentFiles_SplitEntry(const std::string& entry);

}  // namespace modRecent
