// What the pages share that show something in the middle and up to four texts around it.
#pragma once

#include "document/pages/Fields.h"

struct TextsAround {
    Integer iPageIndex = 0;
    std::string stTextTop;  // rich text, like the other three
    std::string stTextBottom;
    std::string stTextLeft;
    std::string stTextRight;
    Integer bTopEmpty = kTrue;  // whether the text shows anything; kept with each change of it
    Integer bBottomEmpty = kTrue;
    Integer bLeftEmpty = kTrue;
    Integer bRightEmpty = kTrue;

    bool operator==(const TextsAround&) const = default;
};

// The part of the field list that stands for them.
template <class File, class Page>
void textsAround(File& file, Page& page) {
    file(page.iPageIndex, page.stTextTop, page.bTopEmpty, page.stTextBottom, page.bBottomEmpty);
    file(page.stTextLeft, page.bLeftEmpty, page.stTextRight, page.bRightEmpty);
}
