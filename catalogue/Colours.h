// Colours are kept as numbers with blue, green and red from the high byte to the low one.
#pragma once

#include <string>

#include "platform/Numbers.h"

namespace modColour {

constexpr Long rgb(int red, int green, int blue) {
    return red | green << 8 | blue << 16;
}

// "#" and six upper-case hexadecimal digits in red, green, blue order.
std::string gConvertColourSpecVB_HTML(Long colour);

}  // namespace modColour

// The first backgrounds of the two columns of an open-input-feedback page.
inline constexpr Long glngOpenFeedColour1 = modColour::rgb(201, 254, 141);
inline constexpr Long glngOpenFeedColour2 = modColour::rgb(244, 168, 247);
