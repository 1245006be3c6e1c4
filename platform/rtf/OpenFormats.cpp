#include "platform/rtf/OpenFormats.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "platform/rtf/RtfTokens.h"

namespace {

// A control word with its number, and with its closing blank unless the word before it needs that.
struct Place {
    std::size_t start, length;
    std::optional<int> number;
};

std::vector<Place> placesOf(std::string_view word, std::string_view rtf) {
    std::vector<Place> places;
    RtfTokens tokens(rtf);
    std::size_t openEnd = std::string_view::npos;  // of the last word, when no blank closed it
    for (RtfToken token; tokens.next(token);) {
        if (token.kind != RtfToken::Kind::Word) continue;
        const std::size_t start = token.text.data() - rtf.data() - 1;
        std::size_t end = start + 1 + token.text.size();
        if (token.number) end = std::min(rtf.find_first_not_of("0123456789", end + 1), rtf.size());
        const bool followsWord = openEnd == start, isWanted = token.text == word;
        if (isWanted) places.push_back({start, end - start + (tokens.endedInBlank() && !followsWord), token.number});
        openEnd = tokens.endedInBlank() || (isWanted && !followsWord) ? std::string_view::npos : end;
    }
    return places;
}

// Cheap, for the thousands of texts that are in order. A backslash before the word may make it text.
bool holds(std::string_view rtf, std::string_view word) {
    std::size_t at = rtf.find(word);
    while (at != std::string_view::npos && at > 0 && rtf[at - 1] == '\\') at = rtf.find(word, at + 1);
    return at != std::string_view::npos;
}

}  // namespace

std::string richtext::withoutOpenFormats(std::string rtf) {
    const bool mayBeOpen =
        (holds(rtf, "\\protect") && !holds(rtf, "\\protect0")) || (holds(rtf, "\\ul") && !holds(rtf, "\\ulnone"));
    if (!mayBeOpen) return rtf;
    const std::vector<Place> protects = placesOf("protect", rtf);
    if (std::ranges::none_of(protects, [](const Place& place) { return place.number == 0; })) {
        std::for_each(protects.rbegin(), protects.rend(), [&](const Place& at) { rtf.erase(at.start, at.length); });
    }
    const std::vector<Place> underlines = placesOf("ul", rtf);
    if (!underlines.empty() && placesOf("ulnone", rtf).empty()) rtf.erase(underlines[0].start, underlines[0].length);
    return rtf;
}
