#include "catalogue/ButtonTexts.h"

#include "catalogue/ButtonTextRows.h"
#include "platform/Text.h"
#include "platform/files/Settings.h"

namespace modAccessFiles {
namespace {

std::string textOf(int ButtonTextRow::*code, int wanted) {
    for (const ButtonTextRow& row : kButtonTextRows) {
        if (wanted != 0 && row.*code == wanted) return row.text;
    }
    return {};
}

}  // namespace

std::string gGetButtonDesc(int buttonCode) {
    return textOf(&ButtonTextRow::buttonCode, buttonCode);
}
std::string gGetAccessDesc(int templateCode) {
    return textOf(&ButtonTextRow::templateCode, templateCode);
}
std::string builtInText(ButtonText field) {
    return kButtonTextRows[field].text;
}

Defaults gRegistry_GetHTML_Labels() {
    Defaults defaults;
    for (int field = 0; field < BUTTON_TEXT_COUNT; ++field) {
        const std::string own = settings::read("DefaultText", kButtonTextRows[field].name);
        defaults.texts[field] = text::isBlank(own) ? kButtonTextRows[field].text : own;
    }
    for (std::size_t i = 0; i < defaults.colours.size(); ++i) {
        const auto colour = number::parse(settings::read("DefaultText", "COLOUR" + std::to_string(i + 1)));
        if (colour && *colour >= 0 && *colour <= 0xFFFFFF) defaults.colours[i] = number::toLong(*colour);
    }
    return defaults;
}

}  // namespace modAccessFiles
