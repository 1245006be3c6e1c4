#include "publish/building/CourseNames.h"

#include "platform/Text.h"

namespace {

bool isUtf8(const std::string& bytes) {
    std::string again;
    for (std::size_t position = 0; position < bytes.size();) text::appendUtf8(again, text::nextUtf8(bytes, position));
    return again == bytes;
}

// Null for a name that every machine takes.
const char* faultOf(const std::string& name) {
    const std::string onDisk = files::nameToMachine(name);
    // Some programs that unpack an archive take it for the end of a folder's name, and follow a ".." before it.
    if (onDisk.find('\\') != std::string::npos) return R"(its name holds a "\")";
    return isUtf8(onDisk) ? nullptr : "its name is not valid UTF-8";
}

}  // namespace

bool CourseNames::admits(const std::string& name, const std::string& source) {
    if (const char* const fault = faultOf(name)) {
        log_.warn(text::replaceAll(files::shown(source), "?005C", "\\") + " was left out of the course: " + fault +
                  ". Rename it.");
        return false;
    }
    // Letters of every language are welcome: only the machine's form of the name holds them as such.
    if (!files::fitsACourse(files::nameToMachine(name))) {
        log_.warn(files::shown(source) +
                  " has a name that Windows cannot hold, so it may be lost there when the course " +
                  "is unpacked. Rename it.");
    }
    const Admitted& first = byLowerCase_.try_emplace(text::lower(name), Admitted{name, source}).first->second;
    if (first.name != name && first.source != source) {
        log_.warn(files::shown(first.source) + " and " + files::shown(source) +
                  " differ only in letter case, and on many servers one would replace the other. Rename one.");
    }
    return true;
}
