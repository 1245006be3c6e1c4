// Steps that the lists of several page templates share.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "document/pages/PageImage.h"
#include "platform/Records.h"

namespace lists {

inline bool isNamed(const std::string& file) {
    return !file.empty();
}
inline bool isNamed(const PageImage& image) {
    return isNamed(image.stFile);
}

// The pages whose picture, file or embed code is there.
template <class Page, class File>
int countWith(const Records<Page>& pages, File Page::*file) {
    return static_cast<int>(std::ranges::count_if(pages, [&](const Page& page) { return isNamed(page.*file); }));
}

// Display order; items of the same number keep their places.
template <class Item>
void sortByOrder(Records<Item>& items) {
    std::ranges::stable_sort(items, {}, &Item::iOrder);
}

// Puts a question's choices in display order and names the right ones by their numbers, each followed by the
// separator: "2_4_".
template <class Item>
std::string orderChoices(Records<Item>& choices, std::string_view separator) {
    sortByOrder(choices);
    std::string right;
    for (const Item& choice : choices) {
        if (choice.bCorrect) right.append(std::to_string(choice.iOrder)).append(separator);
    }
    return right;
}

}  // namespace lists
