#include "editor/windows/FileMenu.h"

#include "common/windows/ProgressWindow.h"
#include "editor/course/windows/PreviewCommand.h"
#include "editor/course/windows/PublishCommand.h"
#include "editor/course/windows/StoryboardCommand.h"
#include "editor/project/RecentFiles.h"
#include "editor/project/Saving.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/project/windows/ProjectDialogs.h"
#include "editor/project/windows/RecentMenu.h"
#include "editor/windows/Frame.h"
#include "editor/windows/MenuCommands.h"
#include "publish/checks/windows/Diagnostic.h"

FileMenu::FileMenu(ProjectView& window) : Menu("File"), window_(window) {
    const auto command = [this](const char* caption, auto work, const char* shortcut = "") {
        const auto fromEditTab = [this, work] {
            window_.showEditTab();
            work();
        };
        return addCommand(*this, caption, fromEditTab, shortcut);
    };
    const auto saveAsVersion = [this](int code) {
        return [this, code] { saveForOlderVersion(window_.open(), code, window_.statusBar()); };
    };
    command("New Project", modForms::DoNew);
    command("Open Project", modForms::ShowOpenDialog, "Ctrl+O");
    command("Close Project", [this] { window_.closeProject(); });
    addSeparator();
    command(
        "Save Project", [this] { return saveProject(window_.open(), window_.statusBar()); }, "Ctrl+S");
    command("Save Version 5.2 Format", saveAsVersion(kFormat52));
    command("Save Version 5.3 Format", saveAsVersion(kFormat53));
    command("Save Version 5.4 For&mat", saveAsVersion(kFormat54));  // leaves A to the next
    command("Save Project &As", [this] { SaveAs(); });
    addSeparator();
    command(
        "Preview Project", [this] { mnuPreviewItem(window_); }, "Ctrl+P");
    command("Accessibility Preview Project", [this] { mnuAccessPreview(window_); })->setVisible(false);
    command(
        "Publish Project", [this] { mnuPublishItem(window_); }, "Ctrl+F5");
    addSeparator();
    command("Instructional Design Diagnostics", [this] { modTools::gDoDiagnostic(window_.open().project); });
    command("Storyboard Export", [this] { DoStoryBoard(window_); });
    addSeparator();
    command("E&xit", [] { editor::frame().closeProgram(); });
    modRecent::addRecentFiles(*this);
}

void FileMenu::SaveAs() {
    OpenProject& open = window_.open();
    const auto wish = modForms::Show_SaveAs(open.pub_stFile, open.project.arrPageIndex[0].Title);
    if (!wish) return;
    {
        frmProgressBar progress(&window_.widget(), "Save As...", 10);
        if (!saveAs(open, *wish, progress)) return;
    }
    modRecent::WriteRecentFiles(open.pub_stPath, open.pub_stFile);
    window_.showTexts();
    window_.showPlace();
    modForms::ShowMissing(open);
}
