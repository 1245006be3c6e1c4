// Clickable graphic: a picture with areas that reveal their texts.
#pragma once

#include "document/pages/Fields.h"
#include "document/pages/Lists.h"
#include "document/pages/PageImage.h"

struct CLICKGRAPHRecord {
    Integer iPageIndex = 0;
    std::string stText;  // rich text
    PageImage recImage;  // its effect is never stored
    std::string stAudio;
    Integer iBlankLines = 0;
    std::string stAltContent;
    Integer iPageStyle = 0;  // row of garrClickGraphicStyles
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const CLICKGRAPHRecord&) const = default;
};

struct CLICKGRAPHItemRecord {
    Integer iOwner = 0;
    Integer iOrder = 0;
    std::string stArea;  // "rect:", "circle:" or "poly:" and coordinates in pixels of the picture; empty for none yet
    std::string stText;  // rich text
    std::string stAlt;

    bool operator==(const CLICKGRAPHItemRecord&) const = default;
};

template <class File, RecordOf<CLICKGRAPHRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText, page.recImage.stFile, page.recImage.stAlt, page.stAudio);
    file.since(Version::b5, page.iBlankLines);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::a6, page.iPageStyle);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

template <class File, RecordOf<CLICKGRAPHItemRecord> Item>
void fields(File& file, Item& item) {
    file(item.iOwner, item.stArea, item.stText, item.iOrder);
    file.since(Version::e5, item.stAlt);
}

namespace modPage_CLICKGRAPH {

// The pages with a picture.
inline int DoArrayFind_CLICKGRAPH(const Records<CLICKGRAPHRecord>& pages) {
    return lists::countWith(pages, &CLICKGRAPHRecord::recImage);
}

}  // namespace modPage_CLICKGRAPH
