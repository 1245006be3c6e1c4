#include "platform/rtf/RtfTokens.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <limits>

namespace {

constexpr auto kEndsText = [] {
    std::array<bool, 256> table{};
    for (const unsigned char c : std::string_view("\\{}\r\n")) table[c] = true;
    return table;
}();

bool isLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

std::size_t textLength(std::string_view text) {
    const auto end = std::ranges::find_if(text, [](unsigned char c) { return kEndsText[c]; });
    return end - text.begin();
}

// The number at the start of a text. One that fits nowhere counts as the largest.
std::optional<int> leadingNumber(std::string_view text, std::size_t& length) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    length = end - text.data();
    if (error == std::errc::invalid_argument) return std::nullopt;
    if (error == std::errc()) return number;
    return text.front() == '-' ? std::numeric_limits<int>::min() : std::numeric_limits<int>::max();
}

}  // namespace

bool RtfTokens::next(RtfToken& token) {
    if (!rest_.empty() && (rest_.front() == '\r' || rest_.front() == '\n')) {
        rest_.remove_prefix(std::min(rest_.find_first_not_of(betweenLines_), rest_.size()));
    }
    if (rest_.empty()) return false;

    token.number.reset();
    isFirstInGroup_ = std::exchange(groupStarts_, rest_.front() == '{');
    switch (rest_.front()) {
        case '{':
            token.kind = RtfToken::Kind::GroupStart;
            token.text = take(1);
            break;
        case '}':
            token.kind = RtfToken::Kind::GroupEnd;
            token.text = take(1);
            break;
        case '\\':
            take(1);
            if (!rest_.empty() && isLetter(rest_.front())) {
                takeWord(token);
            } else {
                takeSymbol(token);
            }
            break;
        default:
            token.kind = RtfToken::Kind::Text;
            token.text = take(textLength(rest_));
    }
    return true;
}

void RtfTokens::takeWord(RtfToken& token) {
    token.kind = RtfToken::Kind::Word;
    token.text = take(std::ranges::find_if_not(rest_, isLetter) - rest_.begin());
    std::size_t length = 0;
    token.number = leadingNumber(rest_, length);
    if (token.number) take(length);
    endedInBlank_ = rest_.starts_with(' ');
    if (endedInBlank_) take(1);
}

void RtfTokens::takeSymbol(RtfToken& token) {
    token.kind = RtfToken::Kind::Sign;
    token.text = take(1);
    if (token.text == "\\" || token.text == "{" || token.text == "}") {
        token.kind = RtfToken::Kind::Text;
    } else if (token.text == "'") {
        unsigned code = 0;
        const std::string_view digits = rest_.substr(0, 2);
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
        if (error == std::errc() && end == digits.data() + 2) {
            token.number = code;
            take(2);
        }
    }
}
