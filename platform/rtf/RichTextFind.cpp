#include <algorithm>
#include <utility>

#include "platform/Letters.h"
#include "platform/rtf/RichText.h"

using richtext::Paragraph;

namespace {

std::u16string inSearchedCase(std::u16string text, int options) {
    if (options & richtext::kMatchCase) return text;
    for (char16_t& c : text) c = static_cast<char16_t>(letters::lower(c));
    return text;
}

bool isWordCharacter(std::u16string_view text, std::size_t at) {
    return at < text.size() && letters::isLetterOrDigit(text[at]);
}

bool isWholeWord(std::u16string_view text, std::size_t at, std::size_t length) {
    return (at == 0 || !isWordCharacter(text, at - 1)) && !isWordCharacter(text, at + length);
}

// In the place of a target stand characters that no text holds.
std::u16string searchedText(const Paragraph& paragraph, int options) {
    if (!(options & richtext::kSkipTargets)) return richtext::text(paragraph);
    std::u16string text;
    for (const richtext::Run& run : paragraph.runs) {
        text += run.text;
        if (run.target) text.append(1 + run.target->size(), u'\0');
    }
    return text;
}

bool leadsIntoLink(const Paragraph& paragraph, std::size_t at, std::size_t length) {
    std::size_t begin = 0;
    for (const richtext::Run& run : paragraph.runs) {
        if (run.target && begin > at) return begin < at + length;
        begin += run.text.size() + (run.target ? 1 + run.target->size() : 0);
    }
    return false;
}

// Hands `take` the position of each match from `start` on, as long as it returns true.
template <class Take>
void eachMatch(const RichText& whole, std::u16string_view wanted, int start, int options, Take take) {
    if (wanted.empty()) return;
    const std::u16string sought = inSearchedCase(std::u16string(wanted), options);
    int next = 0;
    for (const Paragraph& paragraph : whole.paragraphs) {
        const int begin = std::exchange(next, next + richtext::length(paragraph) + 2);
        if (next <= start) continue;
        const std::u16string text = inSearchedCase(searchedText(paragraph, options), options);
        for (std::size_t at = text.find(sought, std::max(start - begin, 0)); at != std::u16string::npos;
             at = text.find(sought, at + 1)) {
            if ((options & richtext::kWholeWord) && !isWholeWord(text, at, sought.size())) continue;
            if ((options & richtext::kSkipTargets) && leadsIntoLink(paragraph, at, sought.size())) continue;
            if (!take(begin + static_cast<int>(at))) return;
        }
    }
}

}  // namespace

int RichText::find(std::u16string_view wanted, int start, int end, int options) const {
    int found = -1;
    eachMatch(*this, wanted, start, options, [&](int position) {
        if (end < 0 || position + std::ssize(wanted) <= end) found = position;
        return false;
    });
    return found;
}

std::vector<int> RichText::findAll(std::u16string_view wanted, int options) const {
    std::vector<int> found;
    eachMatch(*this, wanted, 0, options, [&](int position) {
        found.push_back(position);
        return true;
    });
    return found;
}
