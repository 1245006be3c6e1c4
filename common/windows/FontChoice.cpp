#include "common/windows/FontChoice.h"

#include "common/Captions.h"
#include "common/DescriptionFiles.h"
#include "common/Reporter.h"
#include "platform/Questions.h"
#include "platform/ui/Text.h"

namespace modSetup {

bool gChangeFonts(FontSettings& font, bool programDefault, ui::Label& label) {
    return reported("Setup Mod", "gChangeFonts", false, [&] {
        const char* const title = programDefault ? "Select Default Font..." : "Select Course Font...";
        FontSettings chosen = font;
        if (!questions::asker().pickFont(title, chosen) || chosen.stName.empty() || chosen == font) return false;
        font = chosen;
        gShowFont(font, label);
        return true;
    });
}

void gShowFont(const FontSettings& font, ui::Label& label) {
    QFont shown(ui::toQt(font.stName), font.iSize);
    shown.setBold(font.bBold != kFalse);
    shown.setItalic(font.bItalic != kFalse);
    shown.setStrikeOut(font.bStrikethrough != kFalse);
    shown.setUnderline(font.bUnderline != kFalse);
    label.setFont(shown);
    label.setCaption(modVorl::EscapeAmpersands(font.stName) + " (" + std::to_string(font.iSize) + "pts)");
}

void gShowDesignDesc(ui::Label& label, const std::string& folder) {
    const std::string description = modVorl::ReadIni("main", "Desc", "<NO DESCRIPTION>", folder + "buttons.ini");
    label.setCaption("Design: " + modVorl::EscapeAmpersands(description));
}

}  // namespace modSetup
