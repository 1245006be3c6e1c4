// The check of the subtitles of a jukebox item: lines "[ hh:mm:ss.uuu ] Subtitle Text" in the order of their times.
#pragma once

#include <string>

namespace modTranscript {

// Why the text is refused, with the number of its first wrong line; "" when it is right. Blank lines are passed over;
// a text of none but those is wrong when subtitles are `required`.
[[nodiscard]] std::string validate_subtitles(const std::string& subtitles, bool required);

}  // namespace modTranscript
