// The panel of the project, with its front page and its settings, and that of a section, which has a description only.
#pragma once

#include "editor/panels/windows/Panel.h"

class ProjectPanel : public Panel {
  public:
    explicit ProjectPanel(ProjectView& view);

  private:
    bool isRoot() const { return open().project.arrPageIndex[open().selected].Kind == ROOT_ENTRY; }
    // The menu style that the front page is shown for; 0 on a section.
    int menuStyle() const;
    PanelFrame& onRootOnly(PanelFrame& frame);
    QPushButton& command(PanelFrame& frame, std::string_view caption, void (*run)(ProjectView&));

    void addFrontPage();
    void addMenuStyles(PanelFrame& front);
    void addLogo(PanelFrame& front);
    void addMenuPackage(PanelFrame& front);
    void addFontAndDesign();
    void addGlossaryAndHelp();
};
