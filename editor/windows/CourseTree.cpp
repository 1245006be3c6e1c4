#include "editor/windows/CourseTree.h"

#include <QContextMenuEvent>
#include <QPainter>
#include <QScrollBar>

#include "catalogue/PageTemplates.h"
#include "platform/ui/Colours.h"

namespace {

constexpr int kProject = 1, kSection = 2, kFirstTemplate = 8, kImages = 25;
constexpr Long kSelected = 0xE89C00;

// On the blue of the selected node the pictures would be hard to see.
QPixmap onWhite(const QPixmap& picture) {
    QPixmap ground(picture.size());
    ground.setDevicePixelRatio(picture.devicePixelRatio());
    ground.fill(Qt::white);
    QPainter(&ground).drawPixmap(0, 0, picture);
    return ground;
}

const ui::ImageList& images() {
    static const ui::ImageList list = [] {
        ui::ImageList pictures;
        for (int i = 1; i <= kImages; ++i) {
            const QPixmap picture(QString(":/pictures/tree-%1.png").arg(i));
            pictures.append(picture);
            if (!picture.isNull()) pictures[i].addPixmap(onWhite(picture), QIcon::Selected);  // some numbers are free
        }
        return pictures;
    }();
    return list;
}

int GetImageIndex(const PageEntry& entry) {
    if (entry.Kind == SECTION_ENTRY) return kSection;
    const PageTemplate* const row = templateOf(entry.TemplateType);
    return row ? kFirstTemplate + static_cast<int>(row - garrPageTemplates.data()) : kProject;
}

}  // namespace

CourseTree::CourseTree(QWidget* parent) : TreeView(parent) {
    setImages(images());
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

void CourseTree::contextMenuEvent(QContextMenuEvent* event) {
    const bool byKey = event->reason() == QContextMenuEvent::Keyboard;
    emit menuWanted(byKey ? viewport()->mapToGlobal(visualItemRect(currentItem()).center()) : event->globalPos());
}

QIcon treeImage(const PageEntry& entry) {
    return images()[GetImageIndex(entry)];
}
