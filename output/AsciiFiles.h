// The text of a whole file in plain ASCII: every other character is written as its language spells it.
#pragma once

#include <string>
#include <string_view>

namespace ascii {

std::string script(std::string_view text);
std::string styleSheet(std::string_view text);
// References, but within script and style elements, which know none.
std::string page(std::string_view text);

}  // namespace ascii
