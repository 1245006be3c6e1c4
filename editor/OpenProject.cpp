#include "editor/OpenProject.h"

#include "document/PageIndex.h"
#include "document/ProjectStorage.h"
#include "editor/WindowSlots.h"
#include "platform/Questions.h"

namespace {

// Answers nothing and shows nothing, as long as it lives.
class Silence {
  public:
    explicit Silence(bool on) : on_(on), former_(on ? questions::answeredBy(nullptr) : nullptr) {}
    ~Silence() {
        if (on_) questions::answeredBy(former_);
    }
    Silence(const Silence&) = delete;

  private:
    bool on_;
    questions::Asker* former_;
};

// False when another program has the file open. One that cannot be marked (read only, say) counts as free.
bool markAsOpen(OpenProject& open, const std::string& file) {
    try {
        open.openMark.emplace(file);
    } catch (const RuntimeError& error) {
        return error.number() != errors::kPermissionDenied;
    }
    return true;
}

}  // namespace

bool saveProject(OpenProject& open, Progress& statusBar, int versionCode) {
    const BusyWindow saving(open.slot);
    std::string path = open.pub_stPath + open.pub_stFile;
    if (!modHardDisk::HardDisk_FileSave(versionCode, open.bCurrentFormatFile, path, open.project, statusBar))
        return false;
    // A file for older versions lacks what these do not know: the changes are not saved yet.
    if (versionCode < kFormat60) return true;
    ClearChanged(open.project);
    open.bAutoSaveFailed = false;
    markAsOpen(open, path);
    return true;
}

void setAuto(OpenProject& open) {
    open.project.bAutoSaveDue = true;
}

void Do_AutoSave(OpenProject& open, Progress& statusBar) {
    if (!open.project.bAutoSaveDue || !open.project.bProjectChanged || modForms::IsWindowBusy(open.slot)) return;
    open.project.bAutoSaveDue = false;
    const Silence silence(open.bAutoSaveFailed);
    open.bAutoSaveFailed = !saveProject(open, statusBar);
}
