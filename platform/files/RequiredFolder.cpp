#include "platform/files/RequiredFolder.h"

#include "platform/Text.h"

namespace files {
namespace {

std::list<std::string> required;  // each with a closing backslash

}  // namespace

RequiredFolder::RequiredFolder(std::string_view path) : entry_(required.insert(required.end(), joined(path, ""))) {}

RequiredFolder::~RequiredFolder() {
    required.erase(entry_);
}

Outcome requiredFoldersOn(std::string_view path) {
    const std::string wanted = joined(path, "");
    for (const std::string& folder : required) {
        if (text::startsWithIgnoringCase(wanted, folder) && !folderExists(folder)) {
            return {errors::kPathNotFound, folder, "This folder is missing. It was renamed, or its disk is away."};
        }
    }
    return {};
}

}  // namespace files
