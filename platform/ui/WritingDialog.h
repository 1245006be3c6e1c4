// A dialog that the user writes in at length, so that a slip of the hand must not end it.
#pragma once

#include "platform/ui/ChoiceDialog.h"

namespace ui {

// Once something has changed, Escape and the close box ask first; Cancel never does.
class WritingDialog : public ChoiceDialog {
  public:
    using ChoiceDialog::ChoiceDialog;

  protected:
    // For a dialog whose OK does not tell.
    virtual bool hasChanges() const { return OKButton().isEnabled(); }
    bool mayClose(Cause cause) override;
};

}  // namespace ui
