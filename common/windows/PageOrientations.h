// The lists in which the user chooses where text and picture stand on a page.
#pragma once

#include "platform/ui/Controls.h"

namespace modMain {

// The orientations up to a code; each entry carries its own.
void gPageOrientation_PopulateCombo(ui::ComboBox& list, int maxCode);

}  // namespace modMain
