#include "document/pages/SubtitleLines.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "platform/Numbers.h"
#include "platform/Text.h"

namespace {

bool isDigits(std::string_view text) {
    return text.find_first_not_of("0123456789") == std::string_view::npos;
}

std::string withoutBlanks(std::string_view text) {
    return text::replaceAll(text, " ", "");
}

// More digits than a number holds are a time all the same, only a late one.
std::optional<double> numberOf(std::string_view field) {
    const std::string digits = "0" + withoutBlanks(field);
    const std::optional<double> value = number::parse(digits);
    return !value && isDigits(digits) ? std::numeric_limits<double>::infinity() : value;
}

}  // namespace

std::optional<SubtitleStamp> stampOf(std::string_view line) {
    const std::size_t bracket = line.find(']');
    if (bracket == std::string_view::npos) return {};
    const std::vector<std::string> fields = text::split(text::replaceAll(line.substr(0, bracket), "[", ""), ":");
    if (fields.size() < 3) return {};
    const std::size_t point = std::min(fields[2].find('.'), fields[2].size());
    const std::string whole = fields[2].substr(0, point),
                      rest = fields[2].substr(std::min(point + 1, fields[2].size()));
    const std::string fraction = text::trim(rest);
    const auto hours = numberOf(fields[0]), minutes = numberOf(fields[1]), seconds = numberOf(whole);
    if (!hours || !minutes || !seconds || !isDigits(fraction)) return {};

    const bool isExact = line.rfind('[') == 0 && fields.size() == 3 && rest.starts_with(fraction + " ") &&
                         isDigits(withoutBlanks(fields[0]) + fields[1] + whole);
    return SubtitleStamp{*hours, *minutes, *seconds, fraction, isExact};
}

std::string modVersion6::gASCII_ExtendClean(const std::string& text) {
    constexpr std::string_view kTypographic = "\x82\x91\x92\x93\x94\x96\x97\xA0\xAD", kPlain = ",''\"\"-- -";
    std::string clean = text;
    for (char& character : clean) {
        const std::size_t position = kTypographic.find(character);
        if (position != std::string_view::npos) character = kPlain[position];
    }
    return clean;
}
