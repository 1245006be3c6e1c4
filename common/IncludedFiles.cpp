#include "common/IncludedFiles.h"

#include "common/FileWarnings.h"
#include "common/Namesakes.h"
#include "common/Paths.h"
#include "platform/Questions.h"

namespace {

files::Outcome includeFile(const std::string& fullPath, const std::string& folder) {
    const std::string name = modMain::GetFileNameOfPath(fullPath);
    if (name.empty()) return {};
    const std::string copy = files::joined(folder, name);
    const files::Outcome copied = files::copyFile(fullPath, copy, files::Existing::Keep);
    if (copied) tellWhenAnother(fullPath, copy);
    return copied;
}

}  // namespace

void checkformedia(const std::string& fullPath, const std::string& folder) {
    FileWarnings::succeeded(includeFile(fullPath, folder), "Could not copy");
}

void modPage_new::gcheckformedia(const std::string& fullPath, const std::string& folder) {
    const files::Outcome copied = includeFile(fullPath, folder);
    if (!copied) questions::tell("Could not copy " + copied.reason(), "gcheckformedia");
}
