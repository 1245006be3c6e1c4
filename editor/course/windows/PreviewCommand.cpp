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

// `folders` are those that the build fills.
std::optional<std::string> buildAndTell(ProjectView& window, BuildResult (*build)(OpenProject&, Progress&),
                                        const PublishFolders& folders) {
    if (folders.Root.empty()) {
        giveUpWorkFolders(window.open());
        return {};
    }
    const BuildResult result = buildWithHalt(window, build);
    if (!result.failures.empty()) {
        modMain::checkResources_ShowFailures(result.failures, "Preview Issues", "The preview is not complete", false);
    }
    if (result.stopped || !files::exists(folders.Root + "index.htm")) return {};
    return inOneLine(result.warnings);
}

void DoPreviewProject(ProjectView& window, bool accessible) {
    OpenProject& open = window.open();
    const PublishFolders& folders = accessible ? open.AccessWorkFolder : open.WorkFolder;
    const auto build = accessible ? buildAccessiblePreview : buildFullPreview;
    const BusyWindow busy(open.slot);
    {
        cvPreview form(window.widget());
        ui::Browser* const browser = makePreviewBrowser(form);
        const std::optional<std::string> notice = browser ? buildAndTell(window, build, folders) : std::nullopt;
        if (!notice) return;
        form.loadPage(*browser, folders.Root);
        browser->setNotice(*notice);
        modVorl::DisplayModal(form);
    }
    rebuildEditorPreview(window);
}

bool mayPreview(ProjectView& window) {
    using namespace modPublish;
    return ecCanDoPublishPreview(window.open().project, Mode::Preview) != Gate::Refused;
}

}  // namespace

void mnuPreviewItem(ProjectView& window) {
    if (mayPreview(window)) DoPreviewProject(window, false);
}

void mnuAccessPreview(ProjectView& window) {
    if (mayPreview(window)) DoPreviewProject(window, true);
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
    return buildAndTell(window, build, window.open().WorkFolder);
}

void rebuildEditorPreview(ProjectView& window) {
    // What fails here has been told already, and stays marked for the next preview.
    static_cast<void>(buildWithHalt(window, restoreWorkFolder));
}
