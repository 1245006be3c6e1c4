// The window that shows a whole course on the whole screen.
#pragma once

#include <QPushButton>

#include "platform/ui/Browser.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"

class cvPreview : public ui::Dialog {
  public:
    explicit cvPreview(QWidget& owner);

    // Takes the browser in, and starts the course of this folder in it.
    void loadPage(ui::Browser& WebBrowser1, const std::string& folder);

  private:
    ui::Label lblName{"This is a full preview click the X button to exit."};
    QPushButton cmdExit{"X"};
};
