#include "platform/Numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

#include "platform/Errors.h"
#include "platform/Text.h"

namespace number {
namespace {

template <class Whole>
Whole narrowed(double value) {
    const double whole = rounded(value);
    if (!(whole >= std::numeric_limits<Whole>::min() && whole <= std::numeric_limits<Whole>::max())) {
        throw RuntimeError(errors::kOverflow);
    }
    return static_cast<Whole>(whole);
}

// Reads as much of the text as is a decimal number; the length read is 0 when it does not start with one.
std::size_t readNumber(std::string_view text, double& value) {
    const bool plus = text.starts_with('+');
    const std::string_view digits = text.substr(plus);
    // from_chars takes "inf" and "nan" for numbers too.
    if (digits.find_first_of("0123456789") > 2 || (plus && digits.starts_with('-'))) return 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    return error == std::errc() ? end - text.data() : 0;
}

}  // namespace

double rounded(double value) {
    return std::nearbyint(value);
}
Integer toInteger(double value) {
    return narrowed<Integer>(value);
}
Long toLong(double value) {
    return narrowed<Long>(value);
}

std::optional<double> parse(std::string_view text) {
    const std::string trimmed = text::trim(text);
    double value = 0;
    const std::size_t length = readNumber(trimmed, value);
    if (length == 0 || length != trimmed.size()) return std::nullopt;
    return value;
}

double leading(std::string_view text) {
    double value = 0;
    const std::string trimmed = text::trim(text);
    return readNumber(trimmed, value) ? value : 0;
}

std::string toText(double value) {
    char buffer[400];
    const auto [end, error] =
        std::to_chars(buffer, buffer + sizeof buffer, value == 0 ? 0.0 : value, std::chars_format::fixed);
    return error == std::errc() ? std::string(buffer, end) : std::string();
}

}  // namespace number
