// Embedded content: pasted HTML, such as a video player, with up to four texts around it.
#pragma once

#include "document/pages/Fields.h"
#include "document/pages/Lists.h"

struct YOUTUBERecord {
    Integer iPageIndex = 0;
    std::string stTextTop;  // rich text, like the other three
    std::string stTextBottom;
    std::string stTextLeft;
    std::string stTextRight;
    Integer bTopEmpty = kTrue;  // whether the text shows anything; kept with each change of it
    Integer bBottomEmpty = kTrue;
    Integer bLeftEmpty = kTrue;
    Integer bRightEmpty = kTrue;
    std::string stEmbedCode;
    std::string stAudio;
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const YOUTUBERecord&) const = default;
};

template <class File, RecordOf<YOUTUBERecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stTextTop, page.bTopEmpty, page.stTextBottom, page.bBottomEmpty);
    file(page.stTextLeft, page.bLeftEmpty, page.stTextRight, page.bRightEmpty);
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
