#include "catalogue/Colours.h"

#include <cstdio>

namespace modColour {

std::string gConvertColourSpecVB_HTML(Long colour) {
    char text[8];
    std::snprintf(text, sizeof text, "#%02X%02X%02X", colour & 0xFF, colour >> 8 & 0xFF, colour >> 16 & 0xFF);
    return text;
}

}  // namespace modColour
