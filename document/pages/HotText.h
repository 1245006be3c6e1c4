// Hot text: titles that reveal their texts.
#pragma once

#include "document/pages/Fields.h"

struct HOTTEXTRecord {
    Integer iPageIndex = 0;
    std::string stText;  // rich text
    std::string stAudio;
    Integer iBlankLines = 0;
    std::string stAltContent;
    Integer iPageStyle = 0;  // row of garrHotTextStyles
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const HOTTEXTRecord&) const = default;
};

struct HOTTEXTItemRecord {
    Integer iOwner = 0;
    Integer iOrder = 0;
    std::string stTitle;
    std::string stText;  // rich text

    bool operator==(const HOTTEXTItemRecord&) const = default;
};

template <class File, RecordOf<HOTTEXTRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText, page.stAudio);
    file.since(Version::b5, page.iBlankLines);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::a6, page.iPageStyle);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

template <class File, RecordOf<HOTTEXTItemRecord> Item>
void fields(File& file, Item& item) {
    file(item.iOwner, item.stTitle, item.stText, item.iOrder);
}
