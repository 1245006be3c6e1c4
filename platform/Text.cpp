#include "platform/Text.h"

#include <algorithm>
#include <array>

namespace text {
namespace {

// Windows-1252 is Latin-1 but for these codes; 0 marks the five that have no character.
constexpr std::array<char16_t, 32> kFrom80 = {0x20AC, 0,      0x201A, 0x0192, 0x201E, 0x2026, 0x2020, 0x2021,
                                              0x02C6, 0x2030, 0x0160, 0x2039, 0x0152, 0,      0x017D, 0,
                                              0,      0x2018, 0x2019, 0x201C, 0x201D, 0x2022, 0x2013, 0x2014,
                                              0x02DC, 0x2122, 0x0161, 0x203A, 0x0153, 0,      0x017E, 0x0178};

constexpr unsigned char lowered(unsigned char c) {
    if ((c >= 'A' && c <= 'Z') || (c >= 0xC0 && c <= 0xDE && c != 0xD7)) return c + 32;
    if (c == 0x8A || c == 0x8C || c == 0x8E) return c + 16;
    if (c == 0x9F) return 0xFF;
    return c;
}

constexpr unsigned char raised(unsigned char c) {
    if ((c >= 'a' && c <= 'z') || (c >= 0xE0 && c <= 0xFE && c != 0xF7)) return c - 32;
    if (c == 0x9A || c == 0x9C || c == 0x9E) return c - 16;
    if (c == 0xFF) return 0x9F;
    return c;
}

template <unsigned char (*change)(unsigned char)>
constexpr std::array<char, 256> makeTable() {
    std::array<char, 256> table{};
    for (int c = 0; c < 256; ++c) table[c] = static_cast<char>(change(static_cast<unsigned char>(c)));
    return table;
}
constexpr auto kLower = makeTable<lowered>();
constexpr auto kUpper = makeTable<raised>();

char low(char c) {
    return kLower[static_cast<unsigned char>(c)];
}
bool sameLetter(char a, char b) {
    return low(a) == low(b);
}

std::string mapped(std::string_view text, const std::array<char, 256>& table) {
    std::string result(text);
    for (char& c : result) c = table[static_cast<unsigned char>(c)];
    return result;
}

}  // namespace

std::string trim(std::string_view text) {
    const auto first = text.find_first_not_of(' ');
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(' ') - first + 1));
}

bool isBlank(std::string_view text) {
    return text.find_first_not_of(' ') == std::string_view::npos;
}

std::string upper(std::string_view text) {
    return mapped(text, kUpper);
}
std::string lower(std::string_view text) {
    return mapped(text, kLower);
}

bool equalIgnoringCase(std::string_view a, std::string_view b) {
    return a.size() == b.size() && std::equal(a.begin(), a.end(), b.begin(), sameLetter);
}

bool startsWithIgnoringCase(std::string_view text, std::string_view start) {
    return text.size() >= start.size() && equalIgnoringCase(text.substr(0, start.size()), start);
}

bool endsWithIgnoringCase(std::string_view text, std::string_view end) {
    return text.size() >= end.size() && equalIgnoringCase(text.substr(text.size() - end.size()), end);
}

std::size_t findIgnoringCase(std::string_view text, std::string_view wanted, std::size_t from) {
    if (from > text.size()) return std::string_view::npos;
    const auto hit = std::search(text.begin() + from, text.end(), wanted.begin(), wanted.end(), sameLetter);
    return hit == text.end() && !wanted.empty() ? std::string_view::npos : hit - text.begin();
}

std::string replaceAll(std::string_view text, std::string_view from, std::string_view to) {
    if (from.empty()) return std::string(text);
    std::string result;
    std::size_t position = 0;
    for (std::size_t hit; (hit = text.find(from, position)) != std::string_view::npos; position = hit + from.size()) {
        result.append(text, position, hit - position).append(to);
    }
    return result.append(text, position, std::string_view::npos);
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    std::size_t position = 0;
    for (std::size_t hit; !separator.empty() && (hit = text.find(separator, position)) != std::string_view::npos;
         position = hit + separator.size()) {
        pieces.emplace_back(text.substr(position, hit - position));
    }
    pieces.emplace_back(text.substr(position));
    return pieces;
}

std::string join(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string result;
    for (const std::string& piece : pieces) {
        if (&piece != &pieces.front()) result += separator;
        result += piece;
    }
    return result;
}

char32_t toUnicode(unsigned char character) {
    const char32_t special = character >= 0x80 && character < 0xA0 ? kFrom80[character - 0x80] : 0;
    return special ? special : character;
}

std::optional<char> fromUnicode(char32_t character) {
    if (character < 0x80 || (character >= 0xA0 && character < 0x100)) return static_cast<char>(character);
    if (character < 0xA0) {
        // Only the codes that stand for themselves come back as themselves.
        if (kFrom80[character - 0x80] == 0) return static_cast<char>(character);
        return std::nullopt;
    }
    const auto hit = std::find(kFrom80.begin(), kFrom80.end(), character);
    if (hit == kFrom80.end()) return std::nullopt;
    return static_cast<char>(0x80 + (hit - kFrom80.begin()));
}

void appendUtf8(std::string& utf8, char32_t character) {
    const auto put = [&](char32_t byte) { utf8 += static_cast<char>(byte); };
    if (character < 0x80) {
        put(character);
    } else if (character < 0x800) {
        put(0xC0 | character >> 6);
        put(0x80 | (character & 0x3F));
    } else if (character < 0x10000) {
        put(0xE0 | character >> 12);
        put(0x80 | (character >> 6 & 0x3F));
        put(0x80 | (character & 0x3F));
    } else {
        put(0xF0 | character >> 18);
        put(0x80 | (character >> 12 & 0x3F));
        put(0x80 | (character >> 6 & 0x3F));
        put(0x80 | (character & 0x3F));
    }
}

char32_t nextUtf8(std::string_view utf8, std::size_t& position) {
    constexpr char32_t kBroken = 0xFFFD;
    const auto byte = [&](std::size_t at) { return static_cast<unsigned char>(utf8[at]); };
    const unsigned char first = byte(position++);
    if (first < 0x80) return first;
    const int more = first >= 0xF0 && first < 0xF5   ? 3
                     : first >= 0xE0 && first < 0xF0 ? 2
                     : first >= 0xC2 && first < 0xE0 ? 1
                                                     : 0;
    if (more == 0 || position + more > utf8.size()) return kBroken;
    char32_t character = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        if ((byte(position + i) & 0xC0) != 0x80) return kBroken;
        character = character << 6 | (byte(position + i) & 0x3F);
    }
    constexpr char32_t kLeast[] = {0, 0x80, 0x800, 0x10000};
    if (character < kLeast[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) return kBroken;
    position += more;
    return character;
}

std::string toUtf8(std::string_view text) {
    std::string utf8;
    utf8.reserve(text.size());
    for (const char c : text) appendUtf8(utf8, toUnicode(static_cast<unsigned char>(c)));
    return utf8;
}

std::string fromUtf8(std::string_view utf8, char substitute) {
    std::string result;
    result.reserve(utf8.size());
    for (std::size_t position = 0; position < utf8.size();) {
        result += fromUnicode(nextUtf8(utf8, position)).value_or(substitute);
    }
    return result;
}

std::u16string toUtf16(std::string_view text) {
    std::u16string utf16;
    utf16.reserve(text.size());
    for (const char c : text) utf16 += static_cast<char16_t>(toUnicode(static_cast<unsigned char>(c)));
    return utf16;
}

std::string fromUtf16(std::u16string_view utf16, char substitute) {
    std::string result;
    result.reserve(utf16.size());
    for (const char16_t unit : utf16) result += fromUnicode(unit).value_or(substitute);
    return result;
}

std::uint64_t hash(std::string_view text) {
    std::uint64_t hash = 0xCBF29CE484222325;  // FNV-1a
    for (const unsigned char byte : text) hash = (hash ^ byte) * 0x100000001B3;
    return hash;
}

}  // namespace text
