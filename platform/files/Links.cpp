#include "platform/files/Links.h"

#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <vector>

#include "platform/files/MachinePaths.h"
#include "platform/files/SystemErrors.h"

namespace fs = std::filesystem;

std::string files::linkTarget(std::string_view path) {
    const fs::path link = toMachine(path);
    std::error_code error;
    const fs::path written = fs::read_symlink(link, error);
    if (error) return {};
    const fs::path next = link.parent_path() / written;
    const fs::path end = fs::weakly_canonical(next, error);
    return fromMachine((error ? next.lexically_normal() : end).string());
}

files::Outcome files::removeLinksOutOf(std::string_view folder) {
    if (!folderExists(folder)) return {};
    std::error_code error;
    const fs::path root = fs::canonical(toMachine(folder), error);
    std::vector<fs::path> links;
    for (fs::recursive_directory_iterator entry(root, error), end; !error && entry != end; entry.increment(error)) {
        std::error_code nowhere;
        if (entry->is_symlink(nowhere) && !leadsInto(root, entry->path())) links.push_back(entry->path());
    }
    for (const fs::path& link : links) {
        if (!error) fs::remove(link, error);
    }
    return outcome(folder, error.value());
}

bool files::isPrivateFolder(std::string_view path) {
    struct stat state {};
    return ::lstat(toMachine(path).c_str(), &state) == 0 && S_ISDIR(state.st_mode) && state.st_uid == ::geteuid() &&
           (state.st_mode & 0077) == 0;
}

bool files::isSameFile(std::string_view one, std::string_view other) {
    std::error_code missing;
    return fs::equivalent(toMachine(one), toMachine(other), missing);
}
