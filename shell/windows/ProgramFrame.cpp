#include "shell/windows/ProgramFrame.h"

#include <QMdiSubWindow>
#include <QMenuBar>
#include <QScreen>

#include "common/ProgramSettings.h"
#include "common/windows/About.h"
#include "common/windows/OnlineImages.h"
#include "platform/ui/Application.h"
#include "platform/ui/LongWork.h"
#include "platform/ui/Text.h"
#include "shell/windows/PendingProjects.h"
#include "shell/windows/Workspace.h"

MDIForm1::MDIForm1() : Form(this, "MDIForm1") {
    setWindowTitle(ui::toQt(program().gstAppTitle + program().gstVersionMinor));
    setCentralWidget(&workspace_);
    setStatusBar(&SB);
    buildMenus();
    showMenus();
    resize((QSize(9570, 7215) / ui::kTwipsPerPixel).boundedTo(screen()->availableSize()));
    on(&workspace_, &QMdiArea::subWindowActivated, "Activate", [this] { showMenus(); });
    on(&Timer1, &ui::Timer::timeout, "Timer1_Timer", [this] { Timer1_Timer(); });
    on(&tmrIdler, &ui::Timer::timeout, "tmrIdler_Timer", [this] { tmrIdler_Timer(); });
    editor::setFrame(this);
}

MDIForm1::~MDIForm1() {
    editor::setFrame(nullptr);
}

// --- Menus ---------------------------------------------------------------------------------------------------------

void MDIForm1::buildMenus() {
    const auto add = [this](QMenu& menu, const char* caption, const char* handler, auto work) {
        QAction* item = menu.addAction(caption);
        on(item, &QAction::triggered, handler, work);
        return item;
    };
    const auto addForLater = [](QMenu& menu, const char* caption) { menu.addAction(caption)->setEnabled(false); };

    add(mnuFile, "New Project", "DoNew", [this] { DoNew(); });
    add(mnuFile, "Open Project", "DoOpen", [this] { DoOpen(); })->setShortcut(QKeySequence("Ctrl+O"));
    mnuFile.addSeparator();
    addForLater(mnuFile, "Global Preferences");
    mnuFile.addSeparator();
    add(mnuFile, "Exit", "Exit", [this] { closeProgram(); });

    QMenu* images = mnuTools.addMenu("Image Studio");
    addForLater(*images, "Image Resize - This Project");
    addForLater(*images, "Image Resize - Any Image");
    images->addSeparator();
    add(*images, "Corvane On-line Image Resources", "mnuT1_Click", modImageManip::gImageManip_GetResources);
    QMenu* sounds = mnuTools.addMenu("Audio Studio");
    addForLater(*sounds, "Audio Record/Convert - This Project");
    addForLater(*sounds, "Audio Record/Convert - Any Sound");
    mnuTools.addSeparator();
    add(mnuTools, "Import Version 4 Course", "DoV4Import", [this] { DoV4Import(); });

    add(mnuHelp, "About", "mnuH_Click", modForms::Show_About);
}

// While a project window is in front, the menu bar is its own.
void MDIForm1::showMenus() {
    const QMdiSubWindow* const front = workspace_.currentSubWindow();
    editor::Child* const child = front ? children_.value(front->widget()) : nullptr;
    menuBar()->clear();
    for (QMenu* menu : child ? child->menus() : std::vector<QMenu*>{&mnuFile, &mnuTools, &mnuHelp}) {
        menuBar()->addMenu(menu);
    }
}

void MDIForm1::refreshRecentFiles() {}

// --- Projects ------------------------------------------------------------------------------------------------------

void MDIForm1::add(QWidget* window, editor::Child& child) {
    children_[window] = &child;
    workspace_.addSubWindow(window)->show();
}

void MDIForm1::DoNew() {}
void MDIForm1::DoOpen() {}
void MDIForm1::DoV4Import() {}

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
bool MDIForm1::mayClose(ui::Cause) {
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
    const std::vector<std::string> busy;
    if (busy.empty()) return false;
    tmrIdler.setEnabled(false);
    dlgPending question(busy);
    tmrIdler.setEnabled(modVorl::DisplayModal(question));
    return true;
}

void MDIForm1::tmrIdler_Timer() {
    if (ui::LongWork::holds(this)) return;
    tmrIdler.setEnabled(false);
    unload();
}

void MDIForm1::Timer1_Timer() {
    ++iAutoSaveMinutes;
}
