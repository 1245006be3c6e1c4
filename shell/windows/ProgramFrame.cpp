#include "shell/windows/ProgramFrame.h"

#include <QMdiSubWindow>
#include <QMenuBar>
#include <QScreen>
#include <algorithm>

#include "common/ProgramSettings.h"
#include "common/windows/About.h"
#include "editor/project/Saving.h"
#include "editor/project/WindowSlots.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/project/windows/RecentMenu.h"
#include "editor/windows/GlobalPreferences.h"
#include "editor/windows/StudioMenus.h"
#include "editor/windows/ToolMenus.h"
#include "media/sound/recording/AudioSettings.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/LongWork.h"
#include "platform/ui/Text.h"
#include "shell/windows/PendingProjects.h"

namespace {

bool isUnsaved() {
    return std::ranges::any_of(openProjects(), [](const OpenProject* open) { return open->project.bProjectChanged; });
}

}  // namespace

MDIForm1::MDIForm1() : Form(this, "MDIForm1") {
    setWindowTitle(ui::toQt(program().gstAppTitle + program().gstVersionMinor));
    setCentralWidget(&workspace_);
    setStatusBar(&SB);
    buildMenus();
    showMenus();
    resize(QSize(1100, 800).boundedTo(screen()->availableSize() * 0.9));  // room for one project window
    on(&workspace_, &QMdiArea::subWindowActivated, "Activate", [this] { showMenus(); });
    on(&Timer1, &ui::Timer::timeout, "Timer1_Timer", [this] { Timer1_Timer(); });
    on(&tmrIdler, &ui::Timer::timeout, "tmrIdler_Timer", [this] { tmrIdler_Timer(); });
    on(&holdTimer_, &ui::Timer::timeout, "holdLogout", [this] { holdLogout(); });
    holdTimer_.setEnabled(true);
    editor::setFrame(this);
}

MDIForm1::~MDIForm1() {
    editor::setFrame(nullptr);
    hold_.close();
}

void MDIForm1::onLoad() {
    modTools::gAudioStudio_GetSettings();
}

// --- Menus ---------------------------------------------------------------------------------------------------------

void MDIForm1::buildMenus() {
    const auto command = [this](QMenu& menu, const char* caption, const char* handler, auto work) {
        QAction* const item = menu.addAction(caption);
        on(item, &QAction::triggered, handler, work);
        return item;
    };
    command(mnuFile, "New Project", "DoNew", modForms::DoNew);
    command(mnuFile, "Open Project", "mnuF_Click", modForms::ShowOpenDialog)->setShortcut(QKeySequence("Ctrl+O"));
    mnuFile.addSeparator();
    command(mnuFile, "Global Preferences", "mnuF_Click", [this] {
        if (modForms::Show_Settings()) enableAutoSave();
    });
    mnuFile.addSeparator();
    command(mnuFile, "E&xit", "mnuF_Click", [this] { closeProgram(); });
    modRecent::addRecentFiles(mnuFile);

    addStudios(mnuTools);
    mnuTools.addSeparator();
    command(mnuTools, "Import Version 4 Course", "DoV4Import", modForms::FileOpen);
    command(mnuHelp, "About", "mnuH_Click", modForms::Show_About);
}

// Null without one.
editor::Child* MDIForm1::childInFront() const {
    const QMdiSubWindow* const front = workspace_.currentSubWindow();
    return front ? dynamic_cast<editor::Child*>(front->widget()) : nullptr;
}

// While a project window is in front, the menu bar is its own.
void MDIForm1::showMenus() {
    editor::Child* const child = childInFront();
    menuBar()->clear();
    for (QMenu* menu : child ? child->menus() : std::vector<QMenu*>{&mnuFile, &mnuTools, &mnuHelp}) {
        menuBar()->addMenu(menu);
    }
    // The menus have the first choice.
    if (const QMdiSubWindow* const front = workspace_.currentSubWindow()) ui::giveAccessKeys(front);
}

// --- Projects ------------------------------------------------------------------------------------------------------

void MDIForm1::add(QWidget* window) {
    // The bars around the workspace may still grow a little, and one pixel too many would bring two scroll bars.
    constexpr QSize kSpare(4, 4);
    QMdiSubWindow* const around = workspace_.addSubWindow(window);
    around->resize(around->sizeHint().boundedTo(workspace_.maximumViewportSize() - kSpare));
    around->show();
}

// The minute's tick. A project is saved when its user has paused since the tick before.
void MDIForm1::Timer1_Timer() {
    ++iAutoSaveMinutes;
    const std::vector<OpenProject*> projects = openProjects();
    if (projects.empty() || program().giAutoSave <= 0) return Timer1.setEnabled(false);
    if (iAutoSaveMinutes >= program().giAutoSave) {
        iAutoSaveMinutes = 0;
        for (OpenProject* project : projects) Do_AutoSave(*project);
        if (editor::Child* const child = childInFront()) child->showPlace();
    }
    for (OpenProject* project : projects) setAuto(*project);
}

// --- The end -------------------------------------------------------------------------------------------------------

// The project windows and what else is open.
std::vector<ui::Form*> MDIForm1::openForms() const {
    std::vector<ui::Form*> forms;
    const auto add = [&](QWidget* window) {
        auto* form = dynamic_cast<ui::Form*>(window);
        if (form && form != this && form->isLoaded()) forms.push_back(form);
    };
    for (const QMdiSubWindow* window : workspace_.subWindowList()) add(window->widget());
    for (QWidget* window : QApplication::topLevelWidgets()) add(window);
    return forms;
}

// Every project agrees before the first one closes.
bool MDIForm1::mayClose(ui::Cause cause) {
    if (cause == ui::Cause::System)
        return !isUnsaved() && modForms::ActiveChildren().empty() && !QApplication::activeModalWidget();
    if (askToWait()) return false;
    for (ui::Form* form : openForms()) {
        if (!form->agreesToClose(ui::Cause::Frame)) return false;
    }
    return true;
}

void MDIForm1::onCloseDuringWork() {
    askToWait();
}

void MDIForm1::onUnload() {
    for (ui::Form* form : openForms()) form->closeNow();
    program().iFrameState = isMinimized() ? 1 : isMaximized() ? 2 : 0;
}

// While projects are busy, the user may leave the exit to the timer. False when none is.
bool MDIForm1::askToWait() {
    const std::vector<std::string> busy = modForms::ActiveChildren();
    if (busy.empty()) return false;
    tmrIdler.setEnabled(false);
    dlgPending question(busy);
    tmrIdler.setEnabled(modVorl::DisplayModal(question));
    return true;
}

void MDIForm1::tmrIdler_Timer() {
    if (!modForms::ActiveChildren().empty() || ui::LongWork::holds(this) || QApplication::activeModalWidget()) return;
    tmrIdler.setEnabled(false);
    gbExitConfirmed = true;
    if (!unload()) gbExitConfirmed = false;
}

// GNOME's own dialog names those that hold the logout back. It comes where this program answers late or, in GNOME 49
// and later, hears of no logout. The helper holds it while its "cat" runs: until this program ends at the latest.
void MDIForm1::holdLogout() {
    const bool unsaved = isUnsaved();
    if (hold_.isOpen() == unsaved) return;
    if (!unsaved) return hold_.close();
    hold_.start("gnome-session-inhibit",
                {"--app-id", "brisa", "--reason", "Unsaved changes", "--inhibit", "logout", "cat"});
}
