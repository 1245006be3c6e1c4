// The right side of a project window: what the selected entry is, its title, and the panel of its kind.
#pragma once

#include <QBoxLayout>
#include <map>

#include "editor/panels/windows/PageFacilities.h"
#include "editor/panels/windows/Panel.h"
#include "platform/ui/Controls.h"
#include "platform/ui/TextBox.h"

class EditingArea : public QWidget {
    Q_OBJECT
  public:
    explicit EditingArea(ProjectView& view);

    void NodeClick_DisplayPanel();
    // Those of the entry that it shows already.
    void showTexts();
    void editTitle();

  signals:
    void renamed();
    void displayed();

  private:
    Panel* panelOf(int templateCode);
    void showPanel(int templateCode);

    ProjectView& view_;
    OpenProject& open_;
    QLabel picture_;
    ui::Label lblDesc;        // the kind of the entry
    ui::Label titleCaption_;  // with the number of a page
    ui::TextBox txtTitle;
    PageFacilities facilities_;
    QVBoxLayout* panels_;
    std::map<int, Panel*> made_;
    Panel* shown_ = nullptr;
};
