// The File menu of a project window.
#pragma once

#include "editor/windows/ProjectView.h"
#include "platform/ui/Menu.h"

class FileMenu : public ui::Menu {
  public:
    explicit FileMenu(ProjectView& window);

  private:
    void SaveAs();

    ProjectView& window_;
};
