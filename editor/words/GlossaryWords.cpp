#include "editor/words/GlossaryWords.h"

#include <algorithm>
#include <vector>

#include "platform/Questions.h"
#include "platform/Text.h"

namespace modGlossary {
namespace {

std::string sortKey(const std::string& word) {
    constexpr unsigned char kFirstAccented = 0xE0;
    constexpr std::string_view kPlain = "aaaaaaaceeeeiiiidnooooo/ouuuuyty";
    std::string key = text::lower(word);
    for (char& character : key) {
        const auto code = static_cast<unsigned char>(character);
        if (code >= kFirstAccented) character = kPlain[code - kFirstAccented];
    }
    return key;
}

// Equal words keep their order. Returns where the word of that row went.
int sortWords(Words& words, int row) {
    std::vector<std::pair<std::string, int>> order;
    for (int i = 1; i <= words.count(); ++i) order.emplace_back(sortKey(words[i].stTerm), i);
    std::ranges::sort(order);
    Words sorted;
    int moved = 0;
    for (const auto& [key, former] : order) {
        const int now = sorted.append(std::move(words[former]));
        if (former == row) moved = now;
    }
    words = std::move(sorted);
    return moved;
}

}  // namespace

int putWord(Words& words, int row, const GlossaryEntry& entry) {
    if (row == 0) row = words.append();
    words[row] = {text::trim(entry.stTerm), text::trim(entry.stDefinition)};
    return sortWords(words, row);
}

void removeWord(Words& words, int row) {
    words.remove(row);
    sortWords(words, 0);
}

void gGlossary_Snapshot(const Words& words) {
    if (garrGlossaryCopy.empty() ||
        questions::confirm("You appear to already have glossary items copied\r\nDo you wish to continue?",
                           "Items already Copied")) {
        garrGlossaryCopy = words;
    }
}

bool gGlossary_Restore(Words& words) {
    const int listed = words.count();
    for (const GlossaryEntry& entry : garrGlossaryCopy) {
        const auto end = words.begin() + listed;
        const bool complete = !entry.stTerm.empty() && !entry.stDefinition.empty();
        if (complete && std::find(words.begin(), end, entry) == end) words.append(entry);
    }
    return words.count() > listed;
}

}  // namespace modGlossary
