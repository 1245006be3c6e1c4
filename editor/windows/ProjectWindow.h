// The window of one open project: the course tree on the left, the editing area on the right, and the menus.
#pragma once

#include <QPointer>
#include <QSplitter>
#include <memory>

#include "common/Progress.h"
#include "editor/OpenProject.h"
#include "editor/windows/CourseTree.h"
#include "editor/windows/EditingArea.h"
#include "editor/windows/FileMenu.h"
#include "editor/windows/Frame.h"
#include "editor/windows/ToolMenus.h"
#include "editor/windows/TreeMenus.h"
#include "platform/ui/Form.h"

class cvMain : public QWidget, public ui::Form, public editor::Child {
  public:
    explicit cvMain(std::unique_ptr<OpenProject> open);

    OpenProject& open() { return *open_; }
    std::vector<QMenu*> menus() override;
    QSize sizeHint() const override;

    // What a command shows again: the project after a change of its structure or selection, its place after a save
    // under another name.
    void showProject();
    void showPlace();
    // Shows in the frame's status bar how far a save is.
    Progress& statusBar() { return statusBar_; }

  protected:
    void showEvent(QShowEvent* event) override;
    void hideEvent(QHideEvent* event) override;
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

    void layOut();
    void wireTree();
    void selectNode(int node);

    std::unique_ptr<OpenProject> open_;
    QPointer<QWidget> hadFocus_;
    StatusBar statusBar_{*this};
    FileMenu mnuFile{*this};
    TreeMenus treeMenus_{*this};
    ToolMenus toolMenus_{*this};
    CourseTree TreeView1;  // these three last, since their events reach the others to the end
    EditingArea editingArea_{*open_};
    ui::TabStrip TS2;
};
