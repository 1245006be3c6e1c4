// Symbolic links, which the other file functions follow without a word.
#pragma once

#include <string>
#include <string_view>

namespace files {

// Where the last name of a path leads, as a program path, whether anything is there or not. "" when it is no link.
std::string linkTarget(std::string_view path);

}  // namespace files
