#include "editor/project/OpenProject.h"

#include "common/Reporter.h"
#include "editor/project/Converting.h"
#include "editor/project/WindowSlots.h"

OpenProject::OpenProject() : webCopies(newWebCopies()) {
    slot = modForms::AllocateWindowSlot(*this);
}

OpenProject::~OpenProject() {
    modForms::FreeWindowSlot(slot);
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
