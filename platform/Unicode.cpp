#include "platform/Unicode.h"

#include "platform/Text.h"

namespace unicode {
namespace {

// A character from kFirstPair on takes two units, a high and a low one, with ten of its bits in each.
constexpr char32_t kFirstPair = 0x10000, kHigh = 0xD800, kLow = 0xDC00, kTenBits = 0x3FF;
constexpr char32_t kNoCharacter = 0xFFFD;

}  // namespace

std::string toUtf8(std::u16string_view utf16) {
    const auto isHalf = [&](std::size_t at, char32_t half) {
        return at < utf16.size() && (utf16[at] & ~kTenBits) == half;
    };
    std::string utf8;
    for (std::size_t at = 0; at < utf16.size(); ++at) {
        char32_t character = utf16[at];
        if (isHalf(at, kHigh) && isHalf(at + 1, kLow)) {
            character = kFirstPair + ((character - kHigh) << 10) + (utf16[++at] - kLow);
        } else if (isHalf(at, kHigh) || isHalf(at, kLow)) {
            character = kNoCharacter;
        }
        text::appendUtf8(utf8, character);
    }
    return utf8;
}

std::u16string toUtf16(std::string_view utf8) {
    std::u16string utf16;
    for (std::size_t at = 0; at < utf8.size();) {
        char32_t character = text::nextUtf8(utf8, at);
        if (character >= kFirstPair) {
            utf16 += static_cast<char16_t>(kHigh + ((character - kFirstPair) >> 10));
            character = kLow + (character & kTenBits);
        }
        utf16 += static_cast<char16_t>(character);
    }
    return utf16;
}

}  // namespace unicode
