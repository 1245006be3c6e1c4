// Every file below a folder, hidden ones too, with its bytes.
#pragma once

#include <map>
#include <string>

#include "platform/files/Files.h"

using Content = std::map<std::string, std::string>;
inline Content contentOf(const std::string& folder) {
    Content content;
    for (const files::Entry& entry : files::list(folder, "*", files::Listed::Everything)) {
        const std::string path = files::joined(folder, entry.name);
        content[entry.name] = entry.isFolder ? "" : files::read(path);
        if (!entry.isFolder) continue;
        for (const auto& [name, bytes] : contentOf(path)) content[entry.name + "\\" + name] = bytes;
    }
    return content;
}
