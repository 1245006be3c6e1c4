// Text as the program keeps it: std::string, one byte a character, Windows-1252.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace text {

// "Trim" takes blanks (code 32) from both ends and nothing else; "blank" means empty after that.
std::string trim(std::string_view text);
bool isBlank(std::string_view text);

// Letter case follows Windows-1252: accented letters have their capitals too.
std::string upper(std::string_view text);
std::string lower(std::string_view text);
bool equalIgnoringCase(std::string_view a, std::string_view b);
bool startsWithIgnoringCase(std::string_view text, std::string_view start);
bool endsWithIgnoringCase(std::string_view text, std::string_view end);
// Position of the first match at or behind `from`, std::string_view::npos without one.
std::size_t findIgnoringCase(std::string_view text, std::string_view wanted, std::size_t from = 0);

std::string replaceAll(std::string_view text, std::string_view from, std::string_view to);
// Cuts at every separator; empty pieces stay, so joining gives the text back.
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string join(const std::vector<std::string>& pieces, std::string_view separator);

// The way out of Windows-1252 and back. The five codes without a character stand for themselves.
char32_t toUnicode(unsigned char character);
std::optional<char> fromUnicode(char32_t character);
void appendUtf8(std::string& utf8, char32_t character);
// Reads one character at `position` and moves on; a byte that is not UTF-8 reads as U+FFFD.
char32_t nextUtf8(std::string_view utf8, std::size_t& position);
std::string toUtf8(std::string_view text);
// What Windows-1252 does not hold becomes `substitute`.
std::string fromUtf8(std::string_view utf8, char substitute = '?');
// Rich text holds UTF-16: one unit for each character of ours, so positions are the same in both.
std::u16string toUtf16(std::string_view text);
std::string fromUtf16(std::u16string_view utf16, char substitute = '?');

// The same in every build of the program, as the hash of the standard library is not.
std::uint64_t hash(std::string_view text);

}  // namespace text
