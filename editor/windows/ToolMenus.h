// The Tools, Window and Help menus of a project window.
#pragma once

#include "editor/windows/ProjectView.h"
#include "platform/ui/Menu.h"

class ToolMenus {
  public:
    explicit ToolMenus(ProjectView& window);

    ui::Menu mnuTool{"Tools"};
    ui::Menu mnuWindow{"Window"};
    ui::Menu mnuHelp{"Help"};

    // The tools that are off while the Preview tab is shown.
    void EnableEditTools(bool enabled);

  private:
    std::vector<QAction*> editTools_;
};
