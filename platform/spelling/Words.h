// Cuts a text into the words whose spelling can be checked.
#pragma once

#include <string>
#include <vector>

#include "platform/rtf/RichText.h"

namespace spelling {

struct Word {
    int start = 0;  // in RichText::text
    std::u16string text;
    bool beforePoint = false;  // so it may be an abbreviation
    std::u16string compound;   // the hyphenated word that it is a part of, such as "Wi-Fi"; empty for none
};

// A word is Latin letters, with apostrophes inside. Left out are words with a digit or in another script, addresses,
// file names, typed tags and entities, link targets, and words that lie partly in a link's caption.
std::vector<Word> wordsOf(const RichText& text);

}  // namespace spelling
