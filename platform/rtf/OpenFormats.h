// What older programs left in rich texts.
#pragma once

#include <string>

namespace richtext {

// The text without a protection or an underlining that is never ended.
std::string withoutOpenFormats(std::string rtf);

}  // namespace richtext
