#include "platform/files/MachinePaths.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace fs = std::filesystem;

std::string files::besideOf(const fs::path& path, const std::string& ending) {
    // A name has room for 255 bytes; two long names that share their start then wait for each other, no more.
    const std::string name = path.filename().string().substr(0, 238);
    return (path.parent_path() / ("." + name + ending)).string();
}

void files::flushFolderOf(const fs::path& path) {
    const int folder = ::open(path.parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    ::fsync(folder);
    ::close(folder);
}

bool files::isReadOnly(const fs::path& file) {
    struct stat state {};
    if (::lstat(file.c_str(), &state) != 0 || !S_ISREG(state.st_mode)) return false;
    return (state.st_mode & 0222) == 0 || ::access(file.c_str(), W_OK) != 0;
}

bool files::leadsInto(const fs::path& folder, const fs::path& link) {
    std::error_code nowhere;
    const fs::path root = fs::canonical(folder, nowhere);
    return !nowhere && fs::canonical(link, nowhere).string().starts_with((root / "").string());
}
