#include "common/ProjectFolders.h"

#include "common/Paths.h"

namespace {

MediaFolders mediaFolders(const std::string& root) {
    return {root, root + "images\\", root + "images\\user\\", root + "images\\system\\", root + "included_files\\"};
}

}  // namespace

ProjectFolders projectFolders(const std::string& root) {
    if (root.empty()) return {};
    const std::string base = modFolder::QualifyPath(root);
    return {mediaFolders(base), base + "publish\\"};
}

PublishFolders publishFolders(const std::string& root) {
    if (root.empty()) return {};
    const std::string base = modFolder::QualifyPath(root);
    return {mediaFolders(base), base + "sections\\", base + "js\\"};
}
