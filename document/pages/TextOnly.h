// Text only: two columns of text.
#pragma once

#include "document/pages/Fields.h"

struct TEXTRecord {
    Integer iPageIndex = 0;
    std::string stText1;  // left, rich text
    std::string stText2;  // right, rich text
    std::string stAudio;
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const TEXTRecord&) const = default;
};

template <class File, RecordOf<TEXTRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText1, page.stText2, page.stAudio);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d6, page.iReserved, page.stReserved);
}
