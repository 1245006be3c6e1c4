// What menus, panels and commands see of the window of their project.
#pragma once

#include "common/Progress.h"
#include "editor/project/OpenProject.h"
#include "publish/checks/Accessibility.h"

class QWidget;

class ProjectView {
  public:
    virtual ~ProjectView() = default;

    virtual OpenProject& open() = 0;
    // The owner of dialogs and progress windows.
    virtual QWidget& widget() = 0;
    // Shows in the frame's status bar how far a save is.
    virtual Progress& statusBar() = 0;

    // What a command shows again: the project after a change of its structure or selection, the selected entry after a
    // change of its fields, that and the tree after a change of texts, the project's place after a save under another
    // name. All but the first keep the designer's tab and caret.
    virtual void showProject() = 0;
    virtual void showPanel() = 0;
    virtual void showTexts() = 0;
    virtual void showPlace() = 0;
    // Leaves the Preview tab.
    virtual void showEditTab() = 0;
    // Gives the keyboard to the selected entry's title.
    virtual void editTitle() = 0;
    // Colours these pages in the course tree, and no others, until the project is shown again.
    virtual void MarkAccessIssues(const AccessIssueList& issues) = 0;

    virtual void closeProject() = 0;
};
