#include "designs/windows/ColourChoice.h"

#include "catalogue/Colours.h"
#include "common/Reporter.h"
#include "richtext/ColourPicker.h"

namespace {

// Those for texts, with the two shades that open input feedback begins with.
colSelect::Palette courseColours() {
    colSelect::Palette colours = colSelect::basicColours();
    colours[1] = glngOpenFeedColour1;
    colours[colSelect::kRows + 1] = glngOpenFeedColour2;
    return colours;
}

}  // namespace

bool modColour::DoTheColours(Long& colour) {
    return reported("modColour", "DoTheColours", false, [&] {
        colSelect picker(nullptr, "cvColSelect", courseColours());
        picker.changeCol(colour);
        if (!modVorl::DisplayModal(picker)) return false;
        colour = picker.endCol;
        return true;
    });
}
