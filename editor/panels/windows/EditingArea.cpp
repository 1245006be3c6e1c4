#include "editor/panels/windows/EditingArea.h"

#include "catalogue/PageTemplates.h"
#include "document/PageNumber.h"
#include "editor/panels/windows/Panels.h"
#include "editor/tree/TreeCommands.h"
#include "editor/tree/windows/CourseTree.h"
#include "editor/windows/Keyboard.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/Events.h"

namespace {

constexpr int kPictureSize = 16, kBelowTitle = 2;

std::string kindOf(const PageEntry& entry) {
    if (entry.Kind == ROOT_ENTRY) return "Project Title Description";
    if (entry.Kind == SECTION_ENTRY) return "Section Details";
    if (const PageTemplate* const row = templateOf(entry.TemplateType)) return std::string(row->stCaption);
    return entry.TemplateType == FLASH ? "12. Bogus Flash" : "13. Empty";
}

std::string titleCaption(const Project& project, int entry) {
    const int kind = project.arrPageIndex[entry].Kind;
    if (kind == ROOT_ENTRY) return "Project Title";
    if (kind == SECTION_ENTRY) return "Section Title";
    if (!templateOf(project.arrPageIndex[entry].TemplateType)) return "Title";
    return modMain::gDisplayPageSectionNumber(entry, project.arrPageIndex, ".") + " Page Title";
}

// Tab walks from `previous` through the panel's controls, which stand in the order in which they were added.
void putBehind(QWidget* previous, const QWidget& panel) {
    std::vector<QWidget*> controls;
    for (QWidget* each = panel.nextInFocusChain(); each != &panel; each = each->nextInFocusChain()) {
        const bool takesTab = each->focusPolicy() & Qt::TabFocus || each->focusProxy();
        if (takesTab && panel.isAncestorOf(each)) controls.push_back(each);
    }
    // Tab stops at a control with parts too. Qt moves one only while it does not hand the focus on to a part.
    std::vector<std::tuple<QWidget*, QWidget*, Qt::FocusPolicy>> before;
    for (QWidget* control : controls) {
        before.emplace_back(control, control->focusProxy(), control->focusPolicy());
        control->setFocusProxy(nullptr);
        control->setFocusPolicy(Qt::TabFocus);
        QWidget::setTabOrder(std::exchange(previous, control), control);
    }
    for (const auto& [control, part, policy] : before) {
        control->setFocusPolicy(policy);
        control->setFocusProxy(part);
    }
}

}  // namespace

EditingArea::EditingArea(ProjectView& view) : view_(view), open_(view.open()), panels_(new QVBoxLayout) {
    QFont heading = font();
    heading.setPointSizeF(heading.pointSizeF() * 1.4);
    lblDesc.setFont(heading);
    titleCaption_.setField(&txtTitle);

    auto* kind = new QHBoxLayout;
    kind->addWidget(&picture_);
    kind->addWidget(&lblDesc, 1);
    kind->addWidget(&facilities_);
    kind->addStrut(facilities_.sizeHint().height());  // also while its buttons are hidden
    titleCaption_.setMinimumWidth(PanelFrame::labelWidth(fontMetrics()));
    auto* title = new QHBoxLayout;
    title->setSpacing(PanelFrame::kBetweenCells);
    title->addWidget(&titleCaption_);
    title->addWidget(&txtTitle, 1);
    auto* column = new QVBoxLayout(this);
    column->addLayout(kind);
    column->addLayout(title);
    column->addSpacing(kBelowTitle);
    column->addLayout(panels_, 1);
    panels_->addStretch();  // for an entry without a panel

    ui::on(&txtTitle, &ui::TextBox::changed, this, "cvMain", "txtTitle_Change", [this] {
        if (txtTitle.text() == open_.project.arrPageIndex[open_.selected].Title) return;
        renameSelected(open_, txtTitle.text());
        emit renamed();
    });
    ui::on(&txtTitle, &ui::TextBox::returnPressed, this, "cvMain", "txtTitle_KeyPress",
           [this] { view_.widget().setFocus(); });  // which the window hands to the tree
}

void EditingArea::NodeClick_DisplayPanel() {
    const PageEntry& entry = open_.project.arrPageIndex[open_.selected];
    picture_.setPixmap(treeImage(entry).pixmap(kPictureSize));
    lblDesc.setCaption(kindOf(entry));
    titleCaption_.setCaption(titleCaption(open_.project, open_.selected));
    txtTitle.setText(entry.Title);
    txtTitle.forgetEdits();
    showPanel(entry.TemplateType);
    emit displayed();
}

void EditingArea::showTexts() {
    Keyboard::stay(window()->focusWidget(), [this] {
        txtTitle.setText(open_.project.arrPageIndex[open_.selected].Title);
        if (shown_) shown_->refresh();
    });
}

void EditingArea::editTitle() {
    txtTitle.setFocus();
    txtTitle.selectAll();
}

// A panel is made when it is first needed.
Panel* EditingArea::panelOf(int templateCode) {
    if (const auto made = made_.find(templateCode); made != made_.end()) return made->second;
    Panel* const panel = made_[templateCode] = makePanel(templateCode, view_);
    if (!panel) return nullptr;
    panel->hide();
    panels_->addWidget(panel, 1);
    putBehind(&txtTitle, *panel);
    return panel;
}

void EditingArea::showPanel(int templateCode) {
    const bool isNew = !made_.contains(templateCode);
    Panel* const panel = panelOf(templateCode);
    if (Panel* const former = std::exchange(shown_, panel); former && former != panel) former->hide();
    if (panel) {
        // A rich text that is filled while hidden is laid out again when it appears. But a new panel is filled first:
        // its lists take their widths from what they hold when they first appear.
        if (!isNew) panel->show();
        panel->display();
        panel->show();
    }
    facilities_.display(panel);
    ui::giveAccessKeys(this);
}
