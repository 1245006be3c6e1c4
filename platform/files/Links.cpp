#include "platform/files/Links.h"

#include <filesystem>

#include "platform/files/Files.h"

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
