// Small description files: "[section]", then "key=value" lines. Names match in any letter case.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/files/Files.h"

namespace ini {

// At most 143 characters of the value, without the blanks around it; the fallback when file, section or key is missing.
std::string read(std::string_view section, std::string_view key, std::string_view fallback, std::string_view path);
// The whole value as it stands behind the "="; nothing when it is missing.
std::optional<std::string> find(std::string_view section, std::string_view key, std::string_view path);
// Changes one key and keeps every other line; makes the file when it is missing. Line breaks in the value become
// blanks. Two programs may write at once.
files::Outcome write(std::string_view section, std::string_view key, std::string_view value, std::string_view path);

}  // namespace ini
