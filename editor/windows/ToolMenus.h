// The Tools, Window and Help menus of a project window.
#pragma once

#include "platform/ui/Menu.h"

class ToolMenus {
  public:
    explicit ToolMenus(QWidget& window);

    ui::Menu mnuTool{"Tools"};
    ui::Menu mnuWindow{"Window"};
    ui::Menu mnuHelp{"Help"};
};
