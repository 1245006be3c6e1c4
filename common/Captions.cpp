#include "common/Captions.h"

#include "platform/Text.h"

std::string modVorl::EscapeAmpersands(const std::string& text) {
    return text::replaceAll(text::trim(text), "&", "&&");
}

std::string modVorl::PadString(int length, const std::string& text, const std::string& filler) {
    std::string padded;
    for (int missing = length - static_cast<int>(text.size()); missing > 0; --missing) padded += filler;
    return padded + text;
}
