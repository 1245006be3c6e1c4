// Texts as labels and menus show them.
#pragma once

#include <string>

namespace modVorl {

// The trimmed text as a caption that shows it: every "&" doubled.
std::string EscapeAmpersands(const std::string& text);
// With fillers in front until the text has that length: "FF", 6, "0" gives "0000FF".
std::string PadString(int length, const std::string& text, const std::string& filler);

}  // namespace modVorl
