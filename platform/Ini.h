// Small description files: "[section]", then "key=value" lines. Names match in any letter case.
#pragma once

#include <string>
#include <string_view>

#include "platform/Files.h"

namespace ini {

// At most 143 characters of the value, as it stands; the fallback when file, section or key is missing.
std::string read(std::string_view section, std::string_view key, std::string_view fallback, std::string_view path);
// Changes one key and keeps every other line; makes the file when it is missing.
files::Outcome write(std::string_view section, std::string_view key, std::string_view value, std::string_view path);

}  // namespace ini
