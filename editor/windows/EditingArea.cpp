#include "editor/windows/EditingArea.h"

#include <QBoxLayout>

#include "catalogue/PageTemplates.h"
#include "document/PageNumber.h"
#include "editor/TreeCommands.h"
#include "editor/windows/CourseTree.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/Events.h"

namespace {

constexpr int kPictureSize = 16;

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
    return modMain::gDisplayPageSectionNumber(entry, project.arrPageIndex, ".") + " Page Title";
}

}  // namespace

EditingArea::EditingArea(ProjectView& view) : view_(view), open_(view.open()) {
    QFont heading = font();
    heading.setPointSizeF(heading.pointSizeF() * 1.4);
    lblDesc.setFont(heading);
    titleCaption_.setField(&txtTitle);

    auto* kind = new QHBoxLayout;
    kind->addWidget(&picture_);
    kind->addWidget(&lblDesc, 1);
    auto* column = new QVBoxLayout(this);
    column->addLayout(kind);
    column->addWidget(&titleCaption_);
    column->addWidget(&txtTitle);
    column->addWidget(&panels_, 1);
    panels_.addWidget(&noPanel_);

    ui::on(&txtTitle, &ui::TextBox::changed, this, "cvMain", "txtTitle_Change", [this] {
        if (txtTitle.text() == open_.project.arrPageIndex[open_.selected].Title) return;
        renameSelected(open_, txtTitle.text());
        emit renamed();
    });
}

void EditingArea::NodeClick_DisplayPanel() {
    const PageEntry& entry = open_.project.arrPageIndex[open_.selected];
    picture_.setPixmap(treeImage(entry).pixmap(kPictureSize));
    lblDesc.setCaption(kindOf(entry));
    titleCaption_.setCaption(titleCaption(open_.project, open_.selected));
    txtTitle.setText(entry.Title);
    showPanel(entry.TemplateType);
}

void EditingArea::editTitle() {
    txtTitle.setFocus();
    txtTitle.selectAll();
}

// A panel is made when it is first needed.
void EditingArea::showPanel(int templateCode) {
    if (!made_.contains(templateCode)) {
        Panel* const panel = made_[templateCode] = makePanel(templateCode, view_);
        if (panel) panels_.addWidget(panel);
    }
    Panel* const panel = made_[templateCode];
    if (panel) panel->display();
    panels_.setCurrentWidget(panel ? panel : &noPanel_);
    ui::giveAccessKeys(this);
}
