#include "editor/tree/windows/CourseTree.h"

#include <QContextMenuEvent>
#include <QScrollBar>

#include "catalogue/PageTemplates.h"
#include "common/windows/TreeImages.h"
#include "document/PageIndex.h"
#include "platform/ui/Colours.h"

namespace {

constexpr Long kSelected = 0xE89C00, kUnmarked = 0xFFFFFF;

int GetImageIndex(const PageEntry& entry) {
    if (entry.Kind == SECTION_ENTRY) return kSectionImage;
    const PageTemplate* const row = templateOf(entry.TemplateType);
    return row ? kFirstTemplateImage + static_cast<int>(row - garrPageTemplates.data()) : kProjectImage;
}

}  // namespace

CourseTree::CourseTree(QWidget* parent) : TreeView(parent) {
    setImages(treeImages());
    setAccessibleName("Course");
    // The selected node stands out as clearly while the user works in a panel.
    QPalette colours = palette();
    colours.setColor(QPalette::Highlight, ui::colour(kSelected));
    colours.setColor(QPalette::HighlightedText, Qt::black);
    setPalette(colours);
}

void CourseTree::DisplayTreeArray(const Project& project, int selected) {
    const int scrolled = verticalScrollBar()->value();
    clear();
    int root = 0, section = 0;
    for (const PageEntry& entry : project.arrPageIndex) {
        const int image = GetImageIndex(entry);
        const std::string position = std::to_string(count());
        int node = 0;
        if (entry.Kind == ROOT_ENTRY) {
            node = root = addRoot("A" + position, entry.Title, image);
        } else if (entry.Kind == SECTION_ENTRY) {
            node = section = addChild(root, "B" + position, entry.Title, image);
        } else {
            node = addChild(section, "C" + position, entry.Title, image);
        }
        setOpen(node, entry.Expanded != kFalse);
    }
    executeDelayedItemsLayout();
    verticalScrollBar()->setValue(scrolled);
    select(selected + 1);
}

void CourseTree::MarkAccessIssues(const Project& project, const AccessIssueList& issues) {
    for (int node = 1; node <= count(); ++node) setBackColour(node, kUnmarked);
    for (const AccessIssue& issue : issues) {
        setBackColour(issue.iPageIndex + 1, garrIssueColours[issue.kind]);
        for (const int around : {0, sectionOf(project, issue.iPageIndex)}) setOpen(around + 1, true);
    }
}

void CourseTree::contextMenuEvent(QContextMenuEvent* event) {
    const bool byKey = event->reason() == QContextMenuEvent::Keyboard;
    emit menuWanted(byKey ? viewport()->mapToGlobal(visualItemRect(currentItem()).center()) : event->globalPos());
}

QIcon treeImage(const PageEntry& entry) {
    return treeImages()[GetImageIndex(entry)];
}
