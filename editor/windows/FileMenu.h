// The File menu of a project window.
#pragma once

#include "platform/ui/Menu.h"

class cvMain;

class FileMenu : public ui::Menu {
  public:
    explicit FileMenu(cvMain& window);

  private:
    void SaveAs();

    cvMain& window_;
};
