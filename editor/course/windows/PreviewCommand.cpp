#include "editor/course/windows/PreviewCommand.h"

#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/windows/MessageList.h"
#include "common/windows/ProgressWindow.h"
#include "editor/course/Building.h"
#include "editor/project/WindowSlots.h"
#include "publish/checks/Gate.h"
#include "publish/windows/FullPreview.h"

namespace {

BuildResult buildWithHalt(ProjectView& window, BuildResult (*build)(OpenProject&, Progress&)) {
    const BusyWindow busy(window.open().slot);
    frmProgressBar progress(&window.widget(), "Start Preview", 1);
    progress.offerHalt();
    return build(window.open(), progress);
}

std::string inOneLine(const std::vector<std::string>& sentences) {
    if (sentences.size() < 2) return sentences.empty() ? "" : sentences.front();
    return sentences.front() + " (And " + std::to_string(sentences.size() - 1) + " more.)";
}

void DoPreviewProject(ProjectView& window) {
    OpenProject& open = window.open();
    const BusyWindow busy(open.slot);
    {
        cvPreview form(window.widget());
        ui::Browser* const browser = makePreviewBrowser(form);
        const std::optional<std::string> notice = browser ? buildForPreview(window, buildFullPreview) : std::nullopt;
        if (!notice) return;
        form.loadPage(*browser, open.WorkFolder.Root);
        browser->setNotice(*notice);
        modVorl::DisplayModal(form);
    }
    rebuildEditorPreview(window);
}

}  // namespace

void mnuPreviewItem(ProjectView& window) {
    using namespace modPublish;
    if (ecCanDoPublishPreview(window.open().project, Mode::Preview) != Gate::Refused) DoPreviewProject(window);
}

ui::Browser* makePreviewBrowser(QWidget& parent) {
    try {
        return ui::Browser::make(program().gstAppPath + "design6\\default.htm", &parent);
    } catch (const RuntimeError& error) {
        modVorl::ShowWarning(std::string("No preview can be shown.\n\n") + error.what());
        return nullptr;
    }
}

std::optional<std::string> buildForPreview(ProjectView& window, BuildResult (*build)(OpenProject&, Progress&)) {
    OpenProject& open = window.open();
    if (open.WorkFolder.Root.empty()) {
        giveUpWorkFolders(open);
        return {};
    }
    const BuildResult result = buildWithHalt(window, build);
    if (!result.failures.empty()) {
        modMain::checkResources_ShowFailures(result.failures, "Preview Issues", "The preview is not complete", false);
    }
    if (result.stopped || !files::exists(open.WorkFolder.Root + "index.htm")) return {};
    return inOneLine(result.warnings);
}

void rebuildEditorPreview(ProjectView& window) {
    // What fails here has been told already, and stays marked for the next preview.
    static_cast<void>(buildWithHalt(window, restoreWorkFolder));
}
