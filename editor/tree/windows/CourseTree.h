// The left side of a project window: the project, its sections and their pages.
#pragma once

#include "document/Project.h"
#include "platform/ui/ItemViews.h"
#include "publish/checks/Accessibility.h"

// Node n stands for entry n - 1 of the page index.
class CourseTree : public ui::TreeView {
    Q_OBJECT
  public:
    explicit CourseTree(QWidget* parent = nullptr);

    void DisplayTreeArray(const Project& project, int selected);
    // Colours these pages and no others, and opens their sections.
    void MarkAccessIssues(const Project& project, const AccessIssueList& issues);

  signals:
    void menuWanted(QPoint place);

  protected:
    void contextMenuEvent(QContextMenuEvent* event) override;
};

// The picture of an entry.
QIcon treeImage(const PageEntry& entry);
