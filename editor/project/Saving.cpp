#include "editor/project/Saving.h"

#include <map>
#include <utility>

#include "common/Reporter.h"
#include "document/PageIndex.h"
#include "document/ProjectStorage.h"
#include "editor/project/WindowSlots.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/files/Links.h"

namespace {

using questions::Answer;

enum class Boxes { Shown, Hidden };

// While it lives, it hears what a save tells the user. Hidden boxes reach nobody and get Cancel as their answer.
class SaveListener : public questions::Asker {
  public:
    explicit SaveListener(Boxes boxes) : boxes_(boxes), user_(questions::answeredBy(this)) {}
    ~SaveListener() override { questions::answeredBy(user_); }
    SaveListener(const SaveListener&) = delete;

    // In one line, for the status bar.
    const std::string& told() const { return told_; }

    Answer ask(const questions::Box& box) override {
        if (box.buttons == questions::Buttons::Ok) {
            told_ = text::replaceAll(text::replaceAll(box.text, "\r\r", " "), "\r", " ");
        }
        return boxes_ == Boxes::Shown ? user_->ask(box) : Answer::Cancel;
    }
    std::string openFile(questions::FileDialog&) override { return {}; }
    std::string saveFile(questions::FileDialog&) override { return {}; }
    std::string pickFolder(const std::string&, const std::string&) override { return {}; }
    bool pickFont(const std::string&, FontSettings&) override { return false; }

  private:
    Boxes boxes_;
    questions::Asker* user_;
    std::string told_;
};

bool isForeign(const OpenProject& open) {
    return open.known.isForeign(open.file());
}

std::string tellForeign(const OpenProject& open) {
    const std::string target = files::linkTarget(open.file());
    return "Another program has changed " + files::shown(open.file()) + " since it was opened or saved here." +
           (target.empty() ? "" : " It is a link to " + files::shown(target) + ".");
}

// Asks before work goes that this program has never seen.
bool mayReplaceOwnFile(const OpenProject& open) {
    return !isForeign(open) ||
           questions::confirmLoss(tellForeign(open) + "\r\rDo you want to replace it? Save Project As keeps both.",
                                  "Save Project");
}

bool write(OpenProject& open, int versionCode, Progress& statusBar) {
    const BusyWindow saving(open.slot);
    const bool written = modHardDisk::HardDisk_FileSave(versionCode, open, open.project, statusBar);
    if (open.openMarks.empty() && !markAsOpen(open)) {
        modVorl::ShowWarning("Another running Brisa has opened " + files::shown(open.file()) +
                             " during a save. Close the project in one of the two.");
    }
    return written;
}

// Nothing is unsaved any more.
void saved(OpenProject& open) {
    ClearChanged(open.project);
    open.stNotSaved.clear();
    open.bAutoSavePutOff = false;
}

// Why nothing was saved when the user was not asked, or said No.
std::string leftToUser(const OpenProject& open) {
    const std::string notSaved = "The project was not saved.";
    if (isForeign(open)) return notSaved + " " + tellForeign(open);
    return open.bCurrentFormatFile ? notSaved : notSaved + " File > Save Project turns it into one of version 6.";
}

bool save(OpenProject& open, Progress& statusBar, Boxes boxes) {
    SaveListener listener(boxes);
    if (mayReplaceOwnFile(open) && write(open, kFormat60, statusBar)) {
        saved(open);
        return true;
    }
    open.stNotSaved = listener.told().empty() ? leftToUser(open) : listener.told();
    return false;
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
    const bool done = save(open, statusBar, Boxes::Shown);
    statusBar.text("");
    return done;
}

std::string statusOf(const OpenProject& open) {
    if (!open.stNotSaved.empty()) return open.stNotSaved;
    for (const OpenProject* other : openProjects()) {
        if (!other->stNotSaved.empty()) return other->pub_stFile + ": " + other->stNotSaved;
    }
    return files::shown(open.file());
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
    const Answer answer =
        questions::ask({.text = text, .title = title, .buttons = questions::Buttons::YesNo, .noIsDefault = isOwnFile});
    if (answer != Answer::Yes) return;
    if (!(isOwnFile ? mayReplaceOwnFile(open) : modHardDisk::mayReplace(target, title))) return;
    if (write(open, versionCode, statusBar) && isOwnFile) MarkChanged(open.project, 0);
}

bool saveAs(OpenProject& open, const ProjectWish& wish, Progress& progress) {
    const BusyWindow saving(open.slot);
    if (!saveProjectAs(wish, open, open.project, progress)) return false;
    saved(open);
    markAsOpen(open);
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
    Progress silent;
    save(open, silent, Boxes::Hidden);
}

bool mayClose(OpenProject& open, bool withProgram, Progress& statusBar) {
    if (modForms::IsWindowBusy(open.slot)) return false;
    const bool changed = open.project.bProjectChanged;
    const bool agreed = changed ? askToSave(open, statusBar) : confirmExit();
    if (!agreed) gbExitConfirmed = false;
    if (agreed && !changed && withProgram) gbExitConfirmed = true;
    return agreed;
}
