#include "editor/windows/ToolMenus.h"

#include <QMdiArea>
#include <QMdiSubWindow>
#include <algorithm>

#include "common/windows/About.h"
#include "editor/course/windows/SettingsCommands.h"
#include "editor/windows/MenuCommands.h"
#include "editor/windows/StudioMenus.h"
#include "editor/words/find/windows/FindDialog.h"
#include "editor/words/spelling/windows/SpellCommands.h"
#include "publish/bank/windows/BankDialog.h"

namespace {

QMdiArea& areaOf(ProjectView& window) {
    return *qobject_cast<QMdiSubWindow*>(window.widget().parentWidget())->mdiArea();
}

// The active window comes last, so that every title can be seen.
void cascade(QMdiArea& area) {
    const QMdiArea::WindowOrder usual = area.activationOrder();
    area.setActivationOrder(QMdiArea::StackingOrder);
    area.cascadeSubWindows();
    area.setActivationOrder(usual);
}

// One above the other, each as wide as the frame. Minimised windows keep their place at the foot.
void tileInStrips(const QMdiArea& area) {
    std::vector<QMdiSubWindow*> strips;
    int foot = 0;
    for (QMdiSubWindow* window : area.subWindowList()) {
        if (window->isMinimized()) {
            foot = std::max(foot, window->height());
        } else {
            if (window->isMaximized()) window->showNormal();
            strips.push_back(window);
        }
    }
    const QSize room = area.maximumViewportSize() - QSize(0, foot);
    const auto edge = [&](std::size_t strip) { return static_cast<int>(room.height() * strip / strips.size()); };
    for (std::size_t i = 0; i < strips.size(); ++i) {
        strips[i]->setGeometry(0, edge(i), room.width(), edge(i + 1) - edge(i));
    }
}

// Lines the minimised windows up along the foot.
void arrangeIcons(const QMdiArea& area) {
    int left = 0;
    for (QMdiSubWindow* window : area.subWindowList()) {
        if (!window->isMinimized()) continue;
        window->move(left, area.viewport()->height() - window->height());
        left += window->width();
    }
}

}  // namespace

ToolMenus::ToolMenus(ProjectView& window) {
    addStudios(mnuTool, &window);
    mnuTool.addSeparator();
    editTools_.push_back(addCommand(mnuTool, "Text Find && Replace", [&window] { DoTextReplace(window); }));
    editTools_.push_back(addCommand(mnuTool, "Spell Checker", [&window] { SpellCheckProject(window); }));
    mnuTool.addSeparator();
    editTools_.push_back(addCommand(mnuTool, "Advanced Project Configuration", [&window] { DoFontColours(window); }));
    mnuTool.addSeparator()->setVisible(false);
    addCommand(mnuTool, "Hosting Assessment", [] {
        modAssessment::gDisplayAssessmentDetails("", "");
    })->setVisible(false);
    mnuTool.addSeparator();
    addCommand(mnuTool, "Resources Strip - Menus", [&window] { stripResources(window, PackageKind::Menu); });
    addCommand(mnuTool, "Resources Strip - Backgrounds",
               [&window] { stripResources(window, PackageKind::Backgrounds); });
    addCommand(mnuTool, "Resources Strip - Buttons", [&window] { stripResources(window, PackageKind::Buttons); });

    addCommand(mnuWindow, "Cascade", [&window] { cascade(areaOf(window)); });
    addCommand(mnuWindow, "Tile", [&window] { tileInStrips(areaOf(window)); });
    addCommand(mnuWindow, "Arrange Icons", [&window] { arrangeIcons(areaOf(window)); });

    addCommand(mnuHelp, "About", modForms::Show_About);
}

void ToolMenus::EnableEditTools(bool enabled) {
    for (QAction* tool : editTools_) tool->setEnabled(enabled);
}
