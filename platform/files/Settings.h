// The settings of this user, by section and name; every value is a text, and a missing one reads "".
#pragma once

#include <string>
#include <string_view>

namespace settings {

std::string read(std::string_view section, std::string_view name);
// False when the value could not be stored, as one of several lines never is. Two programs may write at once.
[[nodiscard]] bool write(std::string_view section, std::string_view name, std::string_view value);

}  // namespace settings
