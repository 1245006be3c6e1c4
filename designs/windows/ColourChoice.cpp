#include "designs/windows/ColourChoice.h"

#include "common/Reporter.h"
#include "richtext/ColourPicker.h"

bool modColour::DoTheColours(Long& colour) {
    return reported("modColour", "DoTheColours", false, [&] {
        colSelect picker(QApplication::activeWindow());
        picker.changeCol(colour);
        if (!modVorl::DisplayModal(picker)) return false;
        colour = picker.endCol;
        return true;
    });
}
