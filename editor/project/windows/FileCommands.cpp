#include "editor/project/windows/FileCommands.h"

#include <QMdiArea>
#include <QMdiSubWindow>

#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/windows/ProgressWindow.h"
#include "editor/project/Importing.h"
#include "editor/project/Loading.h"
#include "editor/project/RecentFiles.h"
#include "editor/project/Saving.h"
#include "editor/project/WindowSlots.h"
#include "editor/project/windows/ProjectDialogs.h"
#include "editor/windows/ProjectWindow.h"
#include "platform/Text.h"

namespace {

constexpr int kMaximised = 2;

std::string pick(const std::string& title, const std::string& filter, const std::string& folder) {
    questions::FileDialog& CD = editor::frame().CD();
    CD = {.title = title, .filter = filter, .folder = folder};
    return questions::asker().openFile(CD);
}

// The user sees the caption while `make` works.
template <class Make>
void openInWindow(const char* caption, int steps, Make make) {
    std::unique_ptr<OpenProject> open;
    {
        frmProgressBar progress(editor::frame().window(), caption, steps);
        open = make(progress);
    }
    if (!open) return;
    modForms::ShowMissing(*open);
    modRecent::WriteRecentFiles(open->pub_stPath, open->pub_stFile);
    auto* const window = new cvMain(std::move(open));
    window->load();
    editor::frame().add(window);
    if (program().iChildState == kMaximised) window->parentWidget()->showMaximized();
    modForms::SetWindowState(WindowState::Idle, window->open().slot);
    gbExitConfirmed = false;
    editor::frame().enableAutoSave();
}

// False when no window has the file open.
bool bringToFront(const std::string& file) {
    for (QMdiSubWindow* around : editor::frame().window()->findChildren<QMdiSubWindow*>()) {
        auto* const window = dynamic_cast<cvMain*>(around->widget());
        if (!window || !window->isLoaded() || files::toMachine(window->open().file()) != files::toMachine(file))
            continue;
        if (around->isMinimized()) around->showNormal();
        around->mdiArea()->setActiveSubWindow(around);
        return true;
    }
    return false;
}

}  // namespace

namespace modForms {

void DoNew() {
    const auto wish = Show_New();
    if (wish) openInWindow("Building New Project...", 1, [&](Progress&) { return openNewProject(*wish); });
}

void ShowOpenDialog() {
    OpenFile(pick("Open File", "Brisa v6 Files (*.qx6)|*.qx6|Brisa v5 Files (*.qx5)|*.qx5", program().gstProjectPath));
}

void FileOpen() {
    static std::string gstImportV4Folder;
    const std::string file = pick("Open Version 4 File", "Old Brisa Files (*.qx4)|*.qx4", gstImportV4Folder);
    if (file.empty()) return;
    gstImportV4Folder = modMain::GetFolderOfPath(file);
    if (ImportOLD_CheckFiles(file)) OpenFile(file);
}

void OpenFile(const std::string& file) {
    reported("modForms", "OpenFile", [&] {
        const auto isProject = [&](const char* ending) { return text::endsWithIgnoringCase(file, ending); };
        if (file.empty() || bringToFront(file)) return;
        if (!isProject(".qx6") && !isProject(".qx5") && !isProject(".qx4")) {
            return modVorl::ShowWarning(files::shown(file) + " is not a Brisa project.");
        }
        openInWindow("Loading...", 3, [&](frmProgressBar& progress) {
            if (isProject(".qx5")) progress.offerHalt();  // its backup may take long
            return openProjectFile(file, progress);
        });
    });
}

}  // namespace modForms
