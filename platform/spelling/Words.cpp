#include "platform/spelling/Words.h"

#include <algorithm>
#include <string_view>

#include "platform/Letters.h"

namespace spelling {
namespace {

using View = std::u16string_view;
constexpr std::size_t kNone = View::npos;

bool isAsciiLetter(char16_t c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

bool isLatinLetter(char16_t c) {
    if (c < 0xC0) return isAsciiLetter(c);
    return (c < 0x250 || (c >= 0x1E00 && c < 0x1F00)) && letters::isLetterOrDigit(c);
}

// Soft hyphens and accents that are characters of their own part no word.
bool isInWord(char16_t c) {
    return isAsciiLetter(c) || letters::isLetterOrDigit(c) || c == 0xAD || (c >= 0x300 && c < 0x370);
}

bool isApostrophe(char16_t c) {
    return c == '\'' || c == u'\u2019';
}

bool isBlank(char16_t c) {
    return c <= ' ' || c == 0xA0;
}

// 0 behind the end.
char16_t characterAt(View text, std::size_t at) {
    return at < text.size() ? text[at] : u'\0';
}

// The length of the tag or entity that the text begins with; 0 without one.
std::size_t markupLength(View text) {
    const char16_t second = characterAt(text, 1);
    std::size_t end = kNone;
    if (text.front() == '<' && (isAsciiLetter(second) || second == '/' || second == '!')) {
        end = text.find_first_of(u"<>", 1);
    } else if (text.front() == '&') {
        for (end = second == '#' ? 2 : 1; isInWord(characterAt(text, end));) ++end;
    }
    return characterAt(text, end) == (text.front() == '<' ? '>' : ';') ? end + 1 : 0;
}

// "plan.pdf" and "PLAN.PDF" have one. In "the end.Then" a blank is missing.
bool hasEnding(View piece) {
    for (std::size_t point = piece.find('.', 1); point != kNone; point = piece.find('.', point + 1)) {
        const char16_t first = characterAt(piece, point + 1), second = characterAt(piece, point + 2);
        const bool beginsSentence = first < 'a' && second >= 'a' && isLatinLetter(second);
        if (isInWord(piece[point - 1]) && isAsciiLetter(first) && !beginsSentence) return true;
    }
    return false;
}

bool isAddressOrFile(View piece) {
    return hasEnding(piece) || piece.starts_with(u"www.") || piece.find(u"://") != kNone || piece.find('\\') != kNone ||
           piece.find('@') != kNone;
}

// Puts blanks in the place of what is no language.
void blankOutCode(std::u16string& text) {
    for (std::size_t at = 0; at < text.size(); ++at) {
        if (text[at] == '<' || text[at] == '&')
            std::fill_n(text.begin() + at, markupLength(View(text).substr(at)), ' ');
    }
    for (auto end = text.begin(); end != text.end();) {
        const auto begin = std::find_if_not(end, text.end(), isBlank);
        end = std::find_if(begin, text.end(), isBlank);
        if (isAddressOrFile(View(begin, end))) std::fill(begin, end, ' ');
    }
}

std::size_t endOfWord(View text, std::size_t at) {
    while (isInWord(characterAt(text, at)) ||
           (isApostrophe(characterAt(text, at)) && isInWord(characterAt(text, at + 1)))) {
        ++at;
    }
    return at;
}

bool isHyphen(char16_t c) {
    return c == '-' || c == u'\u2011';
}

std::size_t startOfWord(View text, std::size_t end) {
    while (end > 0 &&
           (isInWord(text[end - 1]) || (isApostrophe(text[end - 1]) && end > 1 && isInWord(text[end - 2])))) {
        --end;
    }
    return end;
}

// The whole hyphenated word around the part that lies between `begin` and `end`.
std::u16string compoundAround(View text, std::size_t begin, std::size_t end) {
    constexpr std::size_t kLongest = 100;  // a row of dashes and letters is no word
    const std::size_t part = end - begin;
    while (isHyphen(characterAt(text, end)) && isInWord(characterAt(text, end + 1)) && end - begin < kLongest) {
        end = endOfWord(text, end + 1);
    }
    while (begin > 1 && isHyphen(text[begin - 1]) && isInWord(text[begin - 2]) && end - begin < kLongest) {
        begin = startOfWord(text, begin - 1);
    }
    if (end - begin == part) return {};
    std::u16string compound(text.substr(begin, end - begin));
    std::ranges::replace(compound, u'\u2011', u'-');
    return compound;
}

// A paragraph as its reader sees it.
struct Seen {
    // Where a link begins or ends, and how many hidden characters lie in the paragraph up to there.
    struct Edge {
        std::size_t at, hidden;
    };

    explicit Seen(const richtext::Paragraph& paragraph) {
        std::size_t hidden = 0;
        for (const richtext::Run& run : paragraph.runs) {
            if (run.target) edges.push_back({text.size(), hidden});
            text += run.text;
            if (run.target) edges.push_back({text.size(), hidden += 1 + run.target->size()});
        }
    }

    std::u16string text;
    std::vector<Edge> edges;
};

void addWords(std::vector<Word>& words, const richtext::Paragraph& paragraph, int begin) {
    Seen seen(paragraph);
    blankOutCode(seen.text);
    const View text = seen.text;
    auto edge = seen.edges.begin();
    std::size_t hidden = 0;
    for (std::size_t at = 0; at < text.size(); ++at) {
        if (!isInWord(text[at])) continue;
        const std::size_t end = endOfWord(text, at);
        const View word = text.substr(at, end - at);
        for (; edge != seen.edges.end() && edge->at <= at; ++edge) hidden = edge->hidden;
        const bool crossesLink = edge != seen.edges.end() && edge->at < end;
        if (!crossesLink && std::ranges::all_of(word, [](char16_t c) { return isLatinLetter(c) || isApostrophe(c); })) {
            words.push_back({begin + static_cast<int>(at + hidden), std::u16string(word), characterAt(text, end) == '.',
                             compoundAround(text, at, end)});
        }
        at = end;
    }
}

}  // namespace

std::vector<Word> wordsOf(const RichText& text) {
    std::vector<Word> words;
    int begin = 0;
    for (const richtext::Paragraph& paragraph : text.paragraphs) {
        addWords(words, paragraph, begin);
        begin += richtext::length(paragraph) + 2;
    }
    return words;
}

}  // namespace spelling
