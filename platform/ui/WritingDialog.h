// A dialog that the user writes in at length, so that a slip of the hand must not end it.
#pragma once

#include "platform/ui/ChoiceDialog.h"

namespace ui {

// Its OK is on once something has changed. From then on Escape and the close box ask first; Cancel never does.
class WritingDialog : public ChoiceDialog {
  public:
    using ChoiceDialog::ChoiceDialog;

  protected:
    bool mayClose(Cause cause) override;
};

}  // namespace ui
