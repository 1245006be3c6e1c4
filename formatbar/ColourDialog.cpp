#include "formatbar/ColourDialog.h"

namespace Velbar {

void Dialog::OKButton_Click(Long sample) {
    endCol = sample;
    unload();
}

void Dialog::CancelButton_Click() {
    endCol = kCancelled;
    unload();
}

bool Dialog::mayClose(ui::Cause cause) {
    if (cause != ui::Cause::Code) endCol = kCancelled;
    return true;
}

void Dialog::typedOutsideRange(ui::TextBox& box) {
    box.setText(number::leading(box.text()) < 0 ? "0" : "255");
    box.end(false);  // the user is still typing
}

}  // namespace Velbar
