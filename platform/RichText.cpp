#include "platform/RichText.h"

#include <algorithm>
#include <utility>

namespace richtext {

Run link(std::u16string caption, std::u16string target, Format format) {
    format.underline = true;
    format.colour = kLinkColour;
    return {std::move(caption), std::move(format), std::move(target)};
}

}  // namespace richtext

RichText RichText::fromText(std::u16string_view text, const richtext::Format& format) {
    RichText result;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t end = std::min(text.find_first_of(u"\r\n\u2028\u2029", at), text.size());
        std::u16string line(text.substr(at, end - at));
        std::erase_if(line, [](char16_t c) { return !richtext::isCharacter(c); });
        if (!line.empty()) result.paragraphs.back().runs.push_back({std::move(line), format, {}});
        if (end == text.size()) break;
        result.paragraphs.emplace_back();
        at = end + (text.substr(end, 2) == u"\r\n" ? 2 : 1);
    }
    return result;
}
