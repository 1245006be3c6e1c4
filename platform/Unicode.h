// Between the UTF-16 of rich text and the UTF-8 of files and libraries. What is no character becomes U+FFFD.
#pragma once

#include <string>
#include <string_view>

namespace unicode {

std::string toUtf8(std::u16string_view utf16);
std::u16string toUtf16(std::string_view utf8);

}  // namespace unicode
