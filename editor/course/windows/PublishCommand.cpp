#include "editor/course/windows/PublishCommand.h"

#include <QScopeGuard>

#include "document/DialogArrays.h"
#include "editor/course/Building.h"
#include "editor/course/windows/PreviewCommand.h"
#include "editor/project/Saving.h"
#include "editor/project/WindowSlots.h"
#include "publish/checks/Gate.h"
#include "publish/checks/windows/AccessResults.h"
#include "publish/package/windows/PublishDialog.h"

namespace {

bool isAccessibleEnough(ProjectView& window) {
    const Project& project = window.open().project;
    if (project.recProject.bAccess == kFalse) return true;
    window.MarkAccessIssues({});
    const AccessIssueList issues = modDiagnostics::gCheckAccessibility(project);
    const AccessChoice choice = issues.empty() ? AccessChoice::Publish : showAccessResults(issues);
    if (choice == AccessChoice::Return) window.MarkAccessIssues(issues);
    return choice == AccessChoice::Publish;
}

// True when a build ran in the working folder.
bool DoPublishCourse_Select(OpenProject& open) {
    DialogArrays_Populate(open.project, true);
    const auto erase = qScopeGuard(DialogArrays_Erase);
    cvPublish form(garrDialog, publishOrder(open));
    const bool built = modVorl::DisplayModal(form);
    keepPublishChoices(open, form.manifestTitle(), form.settings());
    return built;
}

}  // namespace

void mnuPublishItem(ProjectView& window) {
    using modPublish::Gate;
    OpenProject& open = window.open();
    if (open.WorkFolder.Root.empty()) return giveUpWorkFolders(open);
    const Gate gate = modPublish::ecCanDoPublishPreview(open.project, modPublish::Mode::Publish);
    if (gate == Gate::Refused || (gate == Gate::SaveFirst && !saveProject(open, window.statusBar()))) return;

    const BusyWindow busy(open.slot);
    if (!isAccessibleEnough(window) || !DoPublishCourse_Select(open)) return;
    rebuildEditorPreview(window);
    window.showTexts();
}
