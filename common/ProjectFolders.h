// The folders of a project and of one published course, each ending in a backslash.
#pragma once

#include <string>

struct MediaFolders {
    std::string Root;
    std::string Images;
    std::string ImagesUser;
    std::string ImagesSystem;
    std::string IncludedFiles;
};

// The project's own folders.
struct ProjectFolders : MediaFolders {
    std::string Publish;
};

// The folders of one output course, such as the working copy that a preview shows.
struct PublishFolders : MediaFolders {
    std::string Sections;
    std::string Js;
};

// All folders below a root, which may lack its backslash. Without a root every one stays empty, so that nothing is ever
// written into the root of a drive.
ProjectFolders projectFolders(const std::string& root);
PublishFolders publishFolders(const std::string& root);
