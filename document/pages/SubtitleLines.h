// The lines of a jukebox item's subtitles: "[ hh:mm:ss.uuu ] Subtitle Text".
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct SubtitleStamp {
    double hours = 0, minutes = 0, seconds = 0;  // no digits stand for 0
    std::string fraction;                        // the digits behind the point
    bool isExact = false;                        // written as above: the dialog takes no other, a build does
};

// The time in front of the line's first "]"; nothing when that is no time.
std::optional<SubtitleStamp> stampOf(std::string_view line);

namespace modVersion6 {

// Typographic quotation marks, dashes and blanks as plain ones.
std::string gASCII_ExtendClean(const std::string& text);

}  // namespace modVersion6
