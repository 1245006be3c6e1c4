#include <locale.h>
#include <wctype.h>

#include <algorithm>
#include <utility>

#include "platform/rtf/RichText.h"

namespace {

// Knows the letters of every script, whatever the language of the machine.
locale_t unicode() {
    static const locale_t kUnicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    static const locale_t kPlain = newlocale(LC_CTYPE_MASK, "C", nullptr);
    return kUnicode ? kUnicode : kPlain;
}

std::u16string lower(std::u16string text) {
    for (char16_t& c : text) c = static_cast<char16_t>(towlower_l(c, unicode()));
    return text;
}

bool isWordCharacter(std::u16string_view text, std::size_t at) {
    return at < text.size() && iswalnum_l(text[at], unicode());
}

bool isWholeWord(std::u16string_view text, std::size_t at, std::size_t length) {
    return (at == 0 || !isWordCharacter(text, at - 1)) && !isWordCharacter(text, at + length);
}

// In the place of a target stand characters that no text holds.
std::u16string searchedText(const richtext::Paragraph& paragraph, int options) {
    if (!(options & richtext::kSkipTargets)) return richtext::text(paragraph);
    std::u16string text;
    for (const richtext::Run& run : paragraph.runs) {
        text += run.text;
        if (run.target) text.append(1 + run.target->size(), u'\0');
    }
    return text;
}

}  // namespace

int RichText::find(std::u16string_view wanted, int start, int end, int options) const {
    const auto adjusted = [&](std::u16string text) {
        return options & richtext::kMatchCase ? std::move(text) : lower(std::move(text));
    };
    const std::u16string sought = adjusted(std::u16string(wanted));
    const auto size = static_cast<int>(sought.size());
    int begin = 0;
    for (const richtext::Paragraph& paragraph : paragraphs) {
        if (sought.empty() || (end >= 0 && begin + size > end)) break;
        const int next = begin + richtext::length(paragraph) + 2;
        const std::u16string text = next > start ? adjusted(searchedText(paragraph, options)) : std::u16string();
        for (std::size_t at = text.find(sought, std::max(start - begin, 0)); at != std::u16string::npos;
             at = text.find(sought, at + 1)) {
            const int position = begin + static_cast<int>(at);
            if (end >= 0 && position + size > end) return -1;
            if (!(options & richtext::kWholeWord) || isWholeWord(text, at, sought.size())) return position;
        }
        begin = next;
    }
    return -1;
}
