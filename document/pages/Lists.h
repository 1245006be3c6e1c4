// Steps that the lists of several page templates share.
#pragma once

#include <algorithm>
#include <string>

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

}  // namespace lists
