#include "editor/windows/ProjectWindow.h"

#include <QMdiArea>
#include <QMdiSubWindow>
#include <QVBoxLayout>

#include "common/ProgramSettings.h"
#include "editor/project/Saving.h"
#include "platform/ui/Text.h"

namespace {

constexpr int kTreeWidth = 360, kEditingWidth = 620, kHeight = 640;
constexpr int kLeastWidth = 460, kLeastEditingWidth = 260, kLettersOfTree = 34;

}  // namespace

cvMain::cvMain(std::unique_ptr<OpenProject> open) : Form(this, "cvMain"), open_(std::move(open)) {
    layOut();
    wireTree();
    on(&editingArea_, &EditingArea::renamed, "txtTitle_Change",
       [this] { TreeView1.setText(open_->selected + 1, open_->project.arrPageIndex[open_->selected].Title); });
    on(&TS2, &ui::TabStrip::changed, "TS2_Click", [this] { TS2_Click(); });
    on(&TS2, &ui::TabStrip::clicked, "TS2_Click", [this] { keyboard_.enterTab(); });
    showProject();
    showPlace();
}

void cvMain::layOut() {
    TS2.setShape(QTabBar::RoundedSouth);
    TS2.add("Edit");
    TS2.add("Preview");
    TS2.select(kEditTab);

    scroller_.setFrameShape(QFrame::NoFrame);
    scroller_.setFocusPolicy(Qt::NoFocus);
    scroller_.setWidgetResizable(true);
    scroller_.setWidget(&editingArea_);
    on(&editingArea_, &EditingArea::displayed, "NodeClick_DisplayPanel", [this] {
        keyboard_.forgetPlace();
        scroller_.ensureVisible(0, 0);
    });
    auto* right = new QWidget;
    auto* column = new QVBoxLayout(right);
    column->setContentsMargins({});
    column->setSpacing(0);
    column->addWidget(&scroller_, 1);
    column->addWidget(&preview_, 1);
    preview_.hide();
    column->addWidget(&TS2);

    auto* splitter = new QSplitter;
    splitter->addWidget(&TreeView1);
    splitter->addWidget(right);
    splitter->setStretchFactor(1, 1);  // a wider window has more room for the page, not for the tree
    // In a narrow one the tree gives way before fields are cut off, as long as its titles can be read, or until the
    // user draws it wider.
    on(ui::events(this), &ui::WidgetEvents::resized, "Form_Resize", [this] {
        const int tree = std::min(kLettersOfTree * fontMetrics().averageCharWidth(), width() / 2);
        const int page = std::clamp(width() - tree, kLeastEditingWidth, kEditingWidth * 9 / 10);
        if (treeGivesWay_) scroller_.setMinimumWidth(page);
    });
    on(splitter, &QSplitter::splitterMoved, "RXSplitter1_Resize", [this] {
        if (scroller_.width() > scroller_.minimumWidth()) return;
        treeGivesWay_ = false;
        scroller_.setMinimumWidth(kLeastEditingWidth);
    });
    splitter->setMinimumWidth(kLeastWidth);  // whatever the page has at the moment
    splitter->setChildrenCollapsible(false);
    splitter->setSizes({kTreeWidth, kEditingWidth});
    auto* all = new QVBoxLayout(this);
    all->setContentsMargins({});
    all->addWidget(splitter);
    setFocusProxy(&TreeView1);
    setWindowIcon(treeImage(PageEntry()));
}

QSize cvMain::sizeHint() const {
    return {kTreeWidth + kEditingWidth, kHeight};
}

void cvMain::wireTree() {
    TreeView1.addActions(treeMenus_.keys());
    on(&TreeView1, &CourseTree::nodeClick, "TreeView1_NodeClick", [this](int node) { selectNode(node); });
    on(&TreeView1, &CourseTree::nodeExpand, "TreeView1_Expand",
       [this](int node) { open_->project.arrPageIndex[node - 1].Expanded = kTrue; });
    on(&TreeView1, &CourseTree::nodeCollapse, "TreeView1_Collapse", [this](int node) {
        open_->project.arrPageIndex[node - 1].Expanded = kFalse;
        TreeView1.select(node);
        selectNode(node);
    });
    on(&TreeView1, &CourseTree::menuWanted, "TreeView1_MouseUp",
       [this](QPoint place) { treeMenus_.mnuPop1.exec(place); });
    on(ui::events(&TreeView1), &ui::WidgetEvents::gotFocus, "TreeView1_GotFocus",
       [this] { treeMenus_.EnableNodeMenus(); });
    on(ui::events(&TreeView1), &ui::WidgetEvents::keyUp, "TreeView1_KeyUp", [this](const QKeyEvent* event) {
        if (event->key() == Qt::Key_F2 && !isPreviewing()) editTitle();
    });
}

std::vector<QMenu*> cvMain::menus() {
    return {
        &mnuFile,           &treeMenus_.mnuSections, &treeMenus_.mnuPage, &toolMenus_.mnuTool, &toolMenus_.mnuWindow,
        &toolMenus_.mnuHelp};
}

void cvMain::selectNode(int node) {
    open_->selected = node - 1;
    panelIsBehind_ = isPreviewing();
    isPreviewing() ? preview_.navigatePage() : editingArea_.NodeClick_DisplayPanel();
    treeMenus_.EnableNodeMenus();
}

void cvMain::showProject() {
    TreeView1.DisplayTreeArray(open_->project, open_->selected);
    panelIsBehind_ = isPreviewing();
    isPreviewing() ? buildPreview() : editingArea_.NodeClick_DisplayPanel();
    treeMenus_.EnableNodeMenus();
}

void cvMain::showTexts() {
    TreeView1.DisplayTreeArray(open_->project, open_->selected);
    if (!panelIsBehind_) editingArea_.showTexts();
}

void cvMain::showPanel() {
    isPreviewing() ? buildPreview() : editingArea_.showTexts();
}

void cvMain::editTitle() {
    scroller_.ensureVisible(0, 0);
    editingArea_.editTitle();
}

void cvMain::buildPreview() {
    if (!preview_.build()) showEditTab();
}

// The panels are filled before they are shown.
void cvMain::TS2_Click() {
    QWidget *former = &preview_, *next = &scroller_;
    if (isPreviewing()) std::swap(former, next);
    const bool goesAlong = keyboard_.leaveTab();
    if (isPreviewing()) {
        if (!preview_.build()) return showEditTab();
    } else {
        preview_.clear();
        panelIsBehind_ ? editingArea_.NodeClick_DisplayPanel() : editingArea_.showTexts();
        panelIsBehind_ = false;
    }
    former->hide();
    next->show();
    toolMenus_.EnableEditTools(!isPreviewing());
    if (goesAlong) keyboard_.enterTab();
}

void cvMain::showPlace() {
    setWindowTitle(ui::readable(open_->pub_stFile));
    editor::frame().setStatus(statusOf(*open_));
}

void cvMain::StatusBar::text(const std::string& text) {
    if (text.empty()) return window_.showPlace();
    editor::frame().setStatus(text);
    editor::frame().window()->repaint();  // a save lets no events run
}

// --- Life ----------------------------------------------------------------------------------------------------------

void cvMain::onActivate(bool) {
    showPlace();
    treeMenus_.EnableNodeMenus();  // another window may have filled the clipboard
}

bool cvMain::mayClose(ui::Cause cause) {
    // The question is about the project in front.
    auto* const around = qobject_cast<QMdiSubWindow*>(parentWidget());
    if (around && open_->project.bProjectChanged) around->mdiArea()->setActiveSubWindow(around);
    return ::mayClose(*open_, cause == ui::Cause::Frame, statusBar_);
}

void cvMain::onUnload() {
    open_->stNotSaved.clear();  // its changes were given up
    editor::frame().setStatus("");
    const QWidget* const window = parentWidget();
    program().iChildState = window->isMinimized() ? 1 : window->isMaximized() ? 2 : 0;
}
