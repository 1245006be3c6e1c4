#include "editor/project/Saving.h"

#include <map>
#include <utility>

#include "document/PageIndex.h"
#include "document/ProjectStorage.h"
#include "editor/project/WindowSlots.h"
#include "platform/Questions.h"
#include "platform/Text.h"

namespace {

using questions::Answer;

// While it lives, questions reach nobody and get Cancel as their answer.
class Silence {
  public:
    Silence() : former_(questions::answeredBy(nullptr)) {}
    ~Silence() { questions::answeredBy(former_); }
    Silence(const Silence&) = delete;

  private:
    questions::Asker* former_;
};

bool write(OpenProject& open, int versionCode, Progress& statusBar) {
    const BusyWindow saving(open.slot);
    std::string path = open.pub_stPath + open.pub_stFile;
    return modHardDisk::HardDisk_FileSave(versionCode, open.bCurrentFormatFile, path, open.project, statusBar);
}

// Nothing is unsaved any more. Every save makes a new file, which needs a new mark.
void saved(OpenProject& open) {
    ClearChanged(open.project);
    open.bAutoSaveFailed = false;
    open.bAutoSavePutOff = false;
    markAsOpen(open, open.pub_stPath + open.pub_stFile + ".qx6");
}

bool askToSave(OpenProject& open, Progress& statusBar) {
    const std::string title = open.project.arrPageIndex[0].Title;
    const std::string text =
        (text::isBlank(title) ? open.pub_stFile : title) + "\n\nDo you want to Save outstanding changes?";
    const Answer answer = questions::ask({text, "Save Changes", questions::Buttons::YesNoCancel});
    return answer == Answer::No || (answer == Answer::Yes && saveProject(open, statusBar));
}

bool confirmExit() {
    return gbExitConfirmed || questions::confirm("Are you sure you want to exit this session?", "Exit Confirmation");
}

}  // namespace

bool saveProject(OpenProject& open, Progress& statusBar) {
    if (!write(open, kFormat60, statusBar)) return false;
    saved(open);
    return true;
}

void saveForOlderVersion(OpenProject& open, int versionCode, Progress& statusBar) {
    struct Warning {
        std::string title;
        std::string lost;
        std::string pages;
    };
    const std::string scores = "\n\nSpecifically, all Accessibility and Assessment Score information will be lost.";
    const std::string newest = "Jukebox, Timeline and Missing Words";
    const std::map<int, Warning> warnings{
        {kFormat52, {"Confirm 5.2 Format Save", "5.3 5.4 or 5.5 formatting." + scores, "Quiz Results, " + newest}},
        {kFormat53, {"Confirm 5.3 Format Save", "5.4 or 5.5 formatting." + scores, "Quiz Results, " + newest}},
        {kFormat54, {"Confirm 5.3 Format Save", "5.5 formatting.", newest}},
    };
    const auto& [title, lost, pages] = warnings.at(versionCode);
    const bool isOwnFile = !open.bCurrentFormatFile;
    const std::string target = open.pub_stPath + open.pub_stFile + ".qx5";
    const std::string keeps = isOwnFile ? "The project's own file is replaced by the reduced one. Only the open "
                                          "project keeps everything, until you save or close it."
                                        : "The open project keeps everything, and its changes stay unsaved.";
    const std::string text = "This will mean that you will lose all " + lost + "\n\nOf " + pages +
                             " pages, the old format holds only the titles.\n" + keeps +
                             "\n\nAre you sure you want to save to this old format?";
    if (!questions::confirm(text, title) || !(isOwnFile || modHardDisk::mayReplace(target, title))) return;
    if (!write(open, versionCode, statusBar) || !isOwnFile) return;
    MarkChanged(open.project, 0);
    markAsOpen(open, target);
}

bool saveAs(OpenProject& open, const ProjectWish& wish, Progress& progress) {
    const BusyWindow saving(open.slot);
    if (!saveProjectAs(wish, open, open.project, progress)) return false;
    saved(open);
    open.ProjectFolder = projectFolders(open.pub_stPath);
    return true;
}

void setAuto(OpenProject& open) {
    open.project.bAutoSaveDue = true;
}

void Do_AutoSave(OpenProject& open) {
    if (!open.project.bProjectChanged || modForms::IsWindowBusy(open.slot)) return;
    if (!open.project.bAutoSaveDue && !std::exchange(open.bAutoSavePutOff, true)) return;
    open.project.bAutoSaveDue = false;
    std::optional<Silence> silence;
    if (open.bAutoSaveFailed) silence.emplace();
    Progress silent;
    open.bAutoSaveFailed = !saveProject(open, silent);
}

bool mayClose(OpenProject& open, bool withProgram, Progress& statusBar) {
    if (modForms::IsWindowBusy(open.slot)) return false;
    const bool changed = open.project.bProjectChanged;
    const bool agreed = changed ? askToSave(open, statusBar) : confirmExit();
    if (!agreed) gbExitConfirmed = false;
    if (agreed && !changed && withProgram) gbExitConfirmed = true;
    return agreed;
}
