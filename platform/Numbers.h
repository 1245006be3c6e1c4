// Numbers as the project file stores them, and the one way into them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A stored field has one of these types; positions, lengths and results are int and bool.
using Integer = std::int16_t;
using Long = std::int32_t;

// Stored flags are Integers. An odd value survives loading and saving, and counts as true.
constexpr Integer kTrue = -1;
constexpr Integer kFalse = 0;
constexpr Integer flag(bool value) {
    return value ? kTrue : kFalse;
}

namespace number {

// Narrowing raises error 6 when the value does not fit; a fraction is rounded, a half to the even neighbour.
Integer toInteger(double value);
Long toLong(double value);
double rounded(double value);

// A whole text that reads as a number ("12", " -3.5 "); nothing for any other text, the empty one included.
std::optional<double> parse(std::string_view text);
// The number at the start of a text: "2_4" gives 2, "abc" gives 0.
double leading(std::string_view text);
// The shortest decimal text, always with a point: "12.5", "320", "0.5".
std::string toText(double value);

}  // namespace number
