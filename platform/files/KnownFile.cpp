#include "platform/files/KnownFile.h"

#include <functional>

namespace files {
namespace {

std::size_t hashOf(std::string_view content) {
    return std::hash<std::string_view>()(content);
}

}  // namespace

KnownFile::State KnownFile::stateOf(std::string_view path) {
    std::error_code missing;
    return {std::filesystem::last_write_time(toMachine(path), missing), size(path)};
}

std::string KnownFile::read(std::string_view path) {
    const State before = stateOf(path);  // what is written during the reading counts as later
    std::string content = files::read(path);
    state_ = before;
    content_ = hashOf(content);
    return content;
}

Outcome KnownFile::write(std::string_view path, std::string_view content) {
    Outcome written = files::write(path, content);
    if (written) {
        state_ = stateOf(path);
        content_ = hashOf(content);
    }
    return written;
}

bool KnownFile::isForeign(std::string_view path) const {
    if (!exists(path) || stateOf(path) == state_) return false;
    try {
        return size(path) != state_.size || hashOf(files::read(path)) != content_;
    } catch (const RuntimeError&) {
        return true;
    }
}

}  // namespace files
