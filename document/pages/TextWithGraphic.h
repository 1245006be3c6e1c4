// Text with graphic: a text beside, above, around or over one picture.
#pragma once

#include "document/pages/Fields.h"
#include "document/pages/Lists.h"
#include "document/pages/PageImage.h"

struct TEXTGRAPHRecord {
    Integer iPageIndex = 0;
    Integer iOrientation = 0;  // row of garrPageOrientations
    Integer iColour = 0;       // stored, but without a use
    PageImage recImage;
    std::string stText;  // rich text
    std::string stAudio;
    std::string stAltContent;
    std::string stOverlayColour;  // of a text over the picture: "#9ECFED"
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const TEXTGRAPHRecord&) const = default;
};

template <class File, RecordOf<TEXTGRAPHRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.iOrientation, page.iColour, page.stText, page.recImage.stFile, page.recImage.stAlt);
    file(page.stAudio);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::a6, page.stOverlayColour, page.recImage.iEffect);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

namespace modPage_TEXTGRAPH {

// The pages with a picture.
inline int DoArrayFind_TEXT_AND_GRAPHICS(const Records<TEXTGRAPHRecord>& pages) {
    return lists::countWith(pages, &TEXTGRAPHRecord::recImage);
}

}  // namespace modPage_TEXTGRAPH
