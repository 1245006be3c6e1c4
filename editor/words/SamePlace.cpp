#include "editor/words/SamePlace.h"

#include <algorithm>
#include <functional>
#include <span>
#include <vector>

#include "platform/Letters.h"

namespace {

using Words = std::vector<std::u16string_view>;

// Blanks, points and the like stand alone.
Words wordsOf(std::u16string_view text) {
    Words words;
    while (!text.empty()) {
        const auto letters = std::ranges::find_if_not(text, letters::isLetterOrDigit) - text.begin();
        words.push_back(text.substr(0, std::max<std::size_t>(letters, 1)));
        text.remove_prefix(words.back().size());
    }
    return words;
}

// Empty in front of the first word and behind the last.
std::u16string_view wordAt(const Words& words, std::size_t i) {
    return i < words.size() ? words[i] : std::u16string_view();
}

// How many words each beginning of `now` has in common with `before`, in the same order.
std::vector<int> commonWords(std::span<const std::u16string_view> before, std::span<const std::u16string_view> now) {
    std::vector<int> common(now.size() + 1);
    for (const std::u16string_view word : before) {
        int withoutBoth = 0;
        for (std::size_t i = 0; i < now.size(); ++i) {
            const int withoutWord = common[i + 1];
            common[i + 1] = word == now[i] ? withoutBoth + 1 : std::max(withoutWord, common[i]);
            withoutBoth = withoutWord;
        }
    }
    return common;
}

}  // namespace

int samePlace(std::u16string_view before, int place, std::u16string_view now) {
    if (now == before) return place;
    Words former = wordsOf(before), present = wordsOf(now);
    std::size_t passed = 0;
    int end = 0;
    while (end < place && passed < former.size()) end += static_cast<int>(former[passed++].size());
    const std::u16string_view last = wordAt(former, passed - 1), next = wordAt(former, passed);
    const bool isBeforeWord = passed == 0 || (!next.empty() && letters::isLetterOrDigit(next[0]));

    // Where as many words as possible are still on their side of the place.
    const std::vector<int> inFront = commonWords(std::span(former).first(passed), present);
    std::ranges::reverse(former);
    std::ranges::reverse(present);
    std::vector<int> common = commonWords(std::span(former).first(former.size() - passed), present);
    std::ranges::reverse(present);
    std::ranges::reverse(common);
    std::ranges::transform(common, inFront, common.begin(), std::plus());
    // Several places may be as good, since each blank of a new "loud siren" can pass for the former one. Then the words
    // on both sides decide.
    for (std::size_t i = 0; i < common.size(); ++i) {
        common[i] = 3 * common[i] + (wordAt(present, i - 1) == last) + (wordAt(present, i) == next);
    }
    const auto best = isBeforeWord ? std::ranges::max_element(common) - common.begin()
                                   : common.rend() - std::ranges::max_element(common.rbegin(), common.rend()) - 1;

    int found = 0;
    for (const std::u16string_view word : std::span(present).first(best)) found += static_cast<int>(word.size());
    return best > 0 && present[best - 1] == last ? found - (end - place) : found;
}
