#include "common/ProjectFolders.h"

#include "common/Paths.h"

ProjectFolders projectFolders(const std::string& root) {
    if (root.empty()) return {};
    const std::string base = modFolder::QualifyPath(root);
    return {base,
            base + "images\\",
            base + "images\\user\\",
            base + "images\\system\\",
            base + "included_files\\",
            base + "publish\\"};
}

PublishFolders publishFolders(const std::string& root) {
    if (root.empty()) return {};
    const std::string base = modFolder::QualifyPath(root);
    return {base,
            base + "images\\",
            base + "images\\user\\",
            base + "images\\system\\",
            base + "included_files\\",
            base + "sections\\",
            base + "js\\"};
}
