#include "platform/files/NewFolder.h"

#include <utility>

#include "platform/files/MachinePaths.h"

NewFolder::NewFolder(std::string folder)
    : folder_(std::move(folder)), draft_(files::fromMachine(files::besideOf(files::toMachine(folder_)))) {
    const std::string machinePath = files::toMachine(draft_);
    if (files::FolderLock(machinePath, LOCK_EX | LOCK_NB).refused()) {
        files::Outcome{errors::kPermissionDenied, folder_, "Another program is making this folder"}.orThrow();
    }
    files::removeFolder(draft_).orThrow();
    files::createFolder(draft_).orThrow();
    filling_.emplace(machinePath, LOCK_EX | LOCK_NB);
}

NewFolder::~NewFolder() {
    static_cast<void>(files::removeFolder(draft_));
}

files::Outcome NewFolder::commit() {
    filling_.reset();  // a Windows share renames no folder that is open
    files::Outcome named = files::rename(draft_, folder_);
    if (named) files::flushFolderOf(files::toMachine(folder_));
    return named;
}
