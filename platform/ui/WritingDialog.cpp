#include "platform/ui/WritingDialog.h"

#include "platform/Questions.h"
#include "platform/ui/Text.h"

namespace ui {

bool WritingDialog::mayClose(Cause cause) {
    if (cause == Cause::Code || !isVisible() || !hasChanges()) return true;
    return questions::confirmLoss("Do you want to close this window and lose your changes?", fromQt(windowTitle()));
}

}  // namespace ui
