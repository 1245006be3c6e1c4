#include "platform/files/KnownFile.h"

#include <cerrno>
#include <functional>
#include <future>

#include "platform/files/Links.h"
#include "platform/files/SafeFile.h"
#include "platform/files/SystemErrors.h"

namespace files {
namespace {

Stamp stampOf(std::string_view path) {
    return KnownFolder(path.substr(0, path.rfind('\\') + 1)).entry(nameOnDisk(path)).stamp;
}

std::size_t hashOf(std::string_view content) {
    return std::hash<std::string_view>()(content);
}

}  // namespace

std::string KnownFile::read(std::string_view path) {
    const Stamp before = stampOf(path);  // what is written during the reading counts as later
    std::string content = files::read(path);
    stamp_ = before;
    content_ = hashOf(content);
    return content;
}

Outcome KnownFile::write(std::string_view path, std::string_view content, const std::function<void()>& letGo) {
    const std::string target = exists(path) ? std::string() : linkTarget(path);
    if (!target.empty()) return outcome(target, ENOENT);
    std::future<std::size_t> hash = std::async(hashOf, content);  // while the disk is busy
    SafeFile file(toMachine(path));
    file.write(content);
    Outcome written = outcome(path, file.commit(SafeFile::Flush::Yes, letGo));
    if (written) {
        stamp_ = stampOf(path);
        content_ = hash.get();
    }
    return written;
}

bool KnownFile::isForeign(std::string_view path) const {
    if (!exists(path) || stampOf(path) == stamp_) return false;
    try {
        return size(path) != stamp_.size || hashOf(files::read(path)) != content_;
    } catch (const RuntimeError&) {
        return true;
    }
}

}  // namespace files
