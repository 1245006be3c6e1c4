#include "publish/building/FolderMemory.h"

#include <algorithm>

void FolderMemory::rebase(Basis now, UserPictures picturesNow) {
    const bool replaced = std::ranges::any_of(picturesNow, [&](const auto& picture) {
        const auto before = pictures.find(picture.first);
        return before != pictures.end() && before->second != picture.second;
    });
    // These concern files that every build looks at.
    ProjectHeader& header = now.header;
    header.bRewriteStyleSheet = header.bRewriteGlossary = false;
    header.iBookmarking = header.bSectionMove = header.iGlossaryKind = 0;
    header.stGlossaryAddress.clear();
    if (replaced || now != basis) forgetPages();
    basis = std::move(now);
    pictures = std::move(picturesNow);
}

void FolderMemory::forgetPages() {
    pages.clear();
    colours = {};
}

FolderMemory& memoryOf(const PublishFolders& folders) {
    static std::map<std::string, FolderMemory> memories;  // by the machine's path
    std::erase_if(memories, [](const auto& memory) { return !files::folderExists(files::fromMachine(memory.first)); });
    return memories[files::toMachine(folders.Root)];
}
