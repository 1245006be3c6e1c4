#include "editor/project/OpenProject.h"

#include "common/Reporter.h"
#include "common/SessionFolders.h"
#include "editor/project/Converting.h"
#include "editor/project/WindowSlots.h"
#include "platform/files/Links.h"

OpenProject::OpenProject() : webCopies(newWebCopies()) {
    slot = modForms::AllocateWindowSlot(*this);
}

OpenProject::~OpenProject() {
    for (const PublishFolders& folders : {WorkFolder, AccessWorkFolder}) {
        if (!folders.Root.empty()) static_cast<void>(files::removeFolder(folders.Root));
    }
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

bool markAsOpen(OpenProject& open) {
    open.requiredFolder.emplace(open.pub_stPath);
    open.openMarks.clear();
    for (const char* ending : {".qx6", ".qx5"}) {
        const std::string file = open.pub_stPath + open.pub_stFile + ending, target = files::linkTarget(file);
        if (!files::exists(file)) continue;  // a mark would make it
        const std::string& marked = target.empty() ? file : target;
        // A renamed folder has taken along the mark of a window that looks for it under the former name.
        for (OpenProject* const other : openProjects()) {
            if (other != &open) other->openMarks.remove_if([&](const files::Mark& mark) { return mark.isAt(marked); });
        }
        try {
            open.openMarks.emplace_back(marked);
        } catch (const RuntimeError& error) {
            if (error.number() == errors::kPermissionDenied) return false;
        }
    }
    return true;
}
