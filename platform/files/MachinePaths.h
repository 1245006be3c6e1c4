// For the files of the layer: the rules that all who replace a file or meet a link go by. Paths are the machine's.
#pragma once

#include <filesystem>
#include <string>

namespace files {

// The hidden name under which a file or folder is written before it takes the place of `path`.
std::string besideOf(const std::filesystem::path& path, const std::string& ending = ".new");
// What was renamed is on the disk only when its folder is.
void flushFolderOf(const std::filesystem::path& path);
// Of a file that is there. One without any write permission is so for the system's owner too.
bool isReadOnly(const std::filesystem::path& file);
// False for a link that leads nowhere.
bool leadsInto(const std::filesystem::path& folder, const std::filesystem::path& link);

}  // namespace files
