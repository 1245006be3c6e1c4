#include "output/AsciiFiles.h"

#include <algorithm>
#include <cstdio>

#include "platform/Text.h"

namespace {

// `form` is the printf form of a character's Unicode number.
std::string spelled(std::string_view text, const char* form) {
    std::string result;
    result.reserve(text.size());
    for (const unsigned char c : text) {
        if (c < 0x80) {
            result += static_cast<char>(c);
        } else {
            char spelling[16];
            std::snprintf(spelling, sizeof spelling, form, static_cast<unsigned>(text::toUnicode(c)));
            result += spelling;
        }
    }
    return result;
}

}  // namespace

namespace ascii {

std::string script(std::string_view text) {
    return spelled(text, "\\u%04X");
}

std::string styleSheet(std::string_view text) {
    return spelled(text, "\\%X ");
}

std::string page(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        const bool isScript = text::startsWithIgnoringCase(text, "<script");
        const bool isStyle = text::startsWithIgnoringCase(text, "<style");
        const std::size_t end =
            isScript || isStyle ? text::findIgnoringCase(text, isScript ? "</script" : "</style") : text.find('<', 1);
        const std::string_view part = text.substr(0, end);
        result += isScript ? script(part) : isStyle ? styleSheet(part) : spelled(part, "&#%u;");
        text.remove_prefix(part.size());
    }
    return result;
}

}  // namespace ascii
