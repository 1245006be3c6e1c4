// The window of one open project: the course tree on the left, the editing area on the right, and the menus.
#pragma once

#include <QScrollArea>
#include <QSplitter>
#include <memory>

#include "common/Progress.h"
#include "editor/course/windows/PreviewTab.h"
#include "editor/panels/windows/EditingArea.h"
#include "editor/project/OpenProject.h"
#include "editor/tree/windows/CourseTree.h"
#include "editor/tree/windows/TreeMenus.h"
#include "editor/windows/FileMenu.h"
#include "editor/windows/Frame.h"
#include "editor/windows/Keyboard.h"
#include "editor/windows/ToolMenus.h"
#include "platform/ui/Form.h"

class cvMain : public QWidget, public ui::Form, public editor::Child, public ProjectView {
  public:
    explicit cvMain(std::unique_ptr<OpenProject> open);

    std::vector<QMenu*> menus() override;
    QSize sizeHint() const override;

    OpenProject& open() override { return *open_; }
    QWidget& widget() override { return *this; }
    Progress& statusBar() override { return statusBar_; }
    void showProject() override;
    void showPanel() override;
    void showPlace() override;
    void showTexts() override;
    void showEditTab() override { TS2.select(kEditTab); }
    void editTitle() override;
    void MarkAccessIssues(const AccessIssueList& issues) override {
        TreeView1.MarkAccessIssues(open_->project, issues);
    }
    void closeProject() override { unload(); }

  protected:
    void onActivate(bool first) override;
    bool mayClose(ui::Cause cause) override;
    void onUnload() override;

  private:
    class StatusBar : public Progress {
      public:
        explicit StatusBar(cvMain& window) : window_(window) {}
        void text(const std::string& text) override;

      private:
        cvMain& window_;
    };

    static constexpr int kEditTab = 1, kPreviewTab = 2;

    void layOut();
    void wireTree();
    void selectNode(int node);
    void buildPreview();
    void TS2_Click();
    bool isPreviewing() const { return TS2.selected() == kPreviewTab; }

    std::unique_ptr<OpenProject> open_;
    bool panelIsBehind_ = false;  // it follows the tree only while it shows
    bool treeGivesWay_ = true;
    StatusBar statusBar_{*this};
    FileMenu mnuFile{*this};
    TreeMenus treeMenus_{*this};
    ToolMenus toolMenus_{*this};
    CourseTree TreeView1;  // these last, since their events reach the others to the end
    QScrollArea scroller_;
    EditingArea editingArea_{*this};
    PreviewTab preview_{*this};
    Keyboard keyboard_{*this, scroller_, preview_};
    ui::TabStrip TS2;
};
