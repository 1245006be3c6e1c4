#include "editor/course/windows/StoryboardCommand.h"

#include "common/Reporter.h"
#include "common/SystemServices.h"
#include "common/windows/ProgressWindow.h"
#include "editor/project/WindowSlots.h"
#include "editor/windows/Frame.h"
#include "storyboard/Storyboard.h"

namespace {

std::string askForDocument() {
    questions::FileDialog& CD = editor::frame().CD();
    CD = {.title = "Storyboard Export",
          .filter = "Word Files|*.doc;*.docx",
          .folder = modMenus::FindWindowsFolder(modMenus::SpecialFolder::Documents),
          .defaultExtension = "docx"};
    const std::string path = questions::asker().saveFile(CD);
    CD.defaultExtension.clear();  // other commands share the dialog
    return path;
}

}  // namespace

void DoStoryBoard(ProjectView& window) {
    reported("cvMain", "DoStoryBoard", [&] {
        const OpenProject& open = window.open();
        const BusyWindow busy(open.slot);
        const std::string path = askForDocument();
        if (path.empty()) return;
        if (!modTools::isWordDocument(path)) {
            return modVorl::ShowWarning("Selection not recognised as a valid Word document.");
        }
        frmProgressBar progress(&window.widget(), "Preparing Storyboard ...", 1);
        static_cast<void>(modTools::gDoWordOutput(progress, path, open.file(), open.project));  // tells its own failure
    });
}
