// The window that shows the program's name: while it starts, and as its About box.
#pragma once

#include "platform/ui/Form.h"

class cvSplash : public ui::Dialog {
  public:
    enum class Mode { Splash, About };
    explicit cvSplash(Mode mode);
};

namespace modForms {

void Show_About();

}  // namespace modForms
