#include "editor/project/OpenProject.h"

#include "common/Reporter.h"
#include "common/SessionFolders.h"
#include "editor/project/Converting.h"
#include "editor/project/WindowSlots.h"

OpenProject::OpenProject() : webCopies(newWebCopies()) {
    slot = modForms::AllocateWindowSlot(*this);
}

OpenProject::~OpenProject() {
    modForms::FreeWindowSlot(slot);
}

void keepWorkFolders() {
    const std::string former = gstSessionTemp;
    modSetup::keepSessionFolder();
    if (gstSessionTemp == former) return;
    const auto move = [&](PublishFolders& folders) {
        const bool hasPlace = !gstSessionTemp.empty() && !folders.Root.empty();
        folders = publishFolders(hasPlace ? gstSessionTemp + folders.Root.substr(former.size()) : "");
    };
    for (OpenProject* const open : openProjects()) {
        move(open->WorkFolder);
        move(open->AccessWorkFolder);
        open->webCopies = newWebCopies();  // some of them may lie there too
    }
}

void giveUpWorkFolders(OpenProject& open) {
    open.WorkFolder = open.AccessWorkFolder = {};
    modVorl::ShowWarning("No working folder could be made. This project cannot be previewed or published.");
}

bool markAsOpen(OpenProject& open, const std::string& file) {
    try {
        open.openMark.emplace(file);
    } catch (const RuntimeError& error) {
        return error.number() != errors::kPermissionDenied;
    }
    return true;
}
