// The fonts and designs that the user has chosen, as the forms show and change them.
#pragma once

#include <string>

#include "platform/FontSettings.h"
#include "platform/ui/Controls.h"

namespace modSetup {

// Lets the user choose another font and shows it on the label; true when he did.
bool gChangeFonts(FontSettings& font, bool programDefault, ui::Label& label);
// "Arial (12pts)", in that font.
void gShowFont(const FontSettings& font, ui::Label& label);
// What the description file in a folder of buttons says about the design.
void gShowDesignDesc(ui::Label& label, const std::string& folder);

}  // namespace modSetup
