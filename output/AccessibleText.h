// Texts of the accessible version: their looks come from its style sheets alone.
#pragma once

#include <string>
#include <string_view>

namespace modPage {

// Takes the HTML of a rich text that kept its font tags: bold, italic and underline become style classes, fonts go.
std::string gWriteHTML_Access(std::string_view html);

}  // namespace modPage
