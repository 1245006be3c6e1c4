// The editing panels, one for each kind of page. A new one is a class derived from Panel and a row in Panel.cpp.
#pragma once

#include <QWidget>

#include "editor/windows/ProjectView.h"

// Shows the selected entry. Every edit goes at once into the project.
class Panel : public QWidget {
  public:
    explicit Panel(OpenProject& open) : open_(open) {}

    void display();

  protected:
    // Fills the controls.
    virtual void loadPage() = 0;
    // Ends the handler of every control, after it has stored the control's value. The values that loadPage sets come
    // this way too; they are no changes.
    void markChanged();

    OpenProject& open_;

  private:
    bool bLoading_ = false;
};

// The panel of a template code, 0 for the project and its sections. Null when that kind has none.
Panel* makePanel(int templateCode, ProjectView& view);
