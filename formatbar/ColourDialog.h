// The formatting bar's colour dialog. It returns any colour, tells of no error, and unloads itself at its end.
#pragma once

#include "richtext/ColourPicker.h"

namespace Velbar {

// It sets no tag: `endCol` tells how it ended, also after it is unloaded.
class Dialog : public colSelect {
  public:
    static constexpr Long kCancelled = -1;
    explicit Dialog(QWidget* owner) : colSelect(owner, "Dialog") {}

  private:
    void OKButton_Click(Long sample) override;
    void CancelButton_Click() override;
    bool mayClose(ui::Cause cause) override;
    bool admitsKey(int) const override { return true; }
    void typedOutsideRange(ui::TextBox& box) override;
    void tellOfNoColour() const override {}
};

}  // namespace Velbar
