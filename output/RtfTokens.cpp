#include "output/RtfTokens.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <limits>

namespace {

constexpr std::string_view kLineBreaks = "\r\n";
constexpr std::string_view kBetweenLines = " \r\n";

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
    return error == std::errc() ? number : std::numeric_limits<int>::max();
}

}  // namespace

RtfTokens::RtfTokens(std::string_view rtf) : rest_(rtf) {
    rest_.remove_prefix(std::min(rest_.find_first_not_of(kBetweenLines), rest_.size()));
    rest_.remove_suffix(rest_.size() - (rest_.find_last_not_of(kBetweenLines) + 1));
}

bool RtfTokens::next(RtfToken& token) {
    // Blanks at the start of a line are no text either.
    if (!rest_.empty() && kLineBreaks.find(rest_.front()) != std::string_view::npos) {
        rest_.remove_prefix(std::min(rest_.find_first_not_of(kBetweenLines), rest_.size()));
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
            token.kind = RtfToken::Kind::Word;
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

std::string_view RtfTokens::take(std::size_t length) {
    const std::string_view taken = rest_.substr(0, length);
    rest_.remove_prefix(taken.size());
    return taken;
}

void RtfTokens::takeWord(RtfToken& token) {
    token.text = take(std::ranges::find_if_not(rest_, isLetter) - rest_.begin());
    std::size_t length = 0;
    token.number = leadingNumber(rest_, length);
    if (token.number) take(length);
    // A character by its Unicode number has a substitute behind it, for readers that do not know the number.
    if (rest_.starts_with(' ') || (token.text == "u" && token.number && rest_.starts_with('?'))) take(1);
}

void RtfTokens::takeSymbol(RtfToken& token) {
    token.text = take(1);
    if (token.text == "\\" || token.text == "{" || token.text == "}") {
        token.kind = RtfToken::Kind::Text;
    } else if (token.text == "'") {
        int code = 0;
        const std::string_view digits = rest_.substr(0, 2);
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
        if (error == std::errc() && end == digits.data() + 2 && code >= 0) {
            token.number = code;
            take(2);
        }
    }
}
