#include "platform/files/NewFolder.h"

#include <utility>

#include "platform/files/MachinePaths.h"

NewFolder::NewFolder(std::string folder)
    : folder_(std::move(folder)), draft_(files::fromMachine(files::besideOf(files::toMachine(folder_)))) {
    files::removeFolder(draft_).orThrow();
    files::createFolder(draft_).orThrow();
}

NewFolder::~NewFolder() {
    static_cast<void>(files::removeFolder(draft_));
}

files::Outcome NewFolder::commit() {
    files::Outcome named = files::rename(draft_, folder_);
    if (named) files::flushFolderOf(files::toMachine(folder_));
    return named;
}
