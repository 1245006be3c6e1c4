// Embedded content: pasted HTML, such as a video player, with up to four texts around it.
#pragma once

#include "document/pages/Lists.h"
#include "document/pages/TextsAround.h"

struct YOUTUBERecord : TextsAround {
    std::string stEmbedCode;
    std::string stAudio;
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const YOUTUBERecord&) const = default;
};

template <class File, RecordOf<YOUTUBERecord> Page>
void fields(File& file, Page& page) {
    textsAround(file, page);
    file(page.stEmbedCode, page.stAudio);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

namespace modPage_YOUTUBE {

// The pages with an embed code.
inline int DoArrayFind_YOUTUBE(const Records<YOUTUBERecord>& pages) {
    return lists::countWith(pages, &YOUTUBERecord::stEmbedCode);
}

}  // namespace modPage_YOUTUBE
