#include "catalogue/Resources.h"

#include "platform/files/Files.h"

std::string nameIn(const std::string& folder, const ResourceEntry& entry) {
    const std::string name(entry.stFile);
    if (!entry.bJpgOrGif) return files::exists(files::joined(folder, name)) ? name : "";
    for (const char* ending : {".jpg", ".gif"}) {
        if (files::exists(files::joined(folder, name + ending))) return name + ending;
    }
    return "";
}
