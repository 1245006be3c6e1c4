// What pages of the current design show around their own content.
#pragma once

#include <string>
#include <string_view>

#include "output/Lines.h"

namespace modPage_new {

// What the page asks of the learner, for readers who do not see it.
void new_gWriteHTML_PageDescription(Lines& lines, std::string_view description);

// Opens the page's content behind an alternative to it, HTML as well. Returns the line that closes the content, "" when
// there is no alternative.
std::string new_gWriteHTML_AltContent(Lines& lines, std::string_view alternative);

}  // namespace modPage_new
