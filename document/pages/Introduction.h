// Introduction and summary: one block of text.
#pragma once

#include "document/pages/Fields.h"

struct INTRORecord {
    Integer iPageIndex = 0;
    std::string stText;   // rich text
    std::string stAudio;  // file name in the user images
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const INTRORecord&) const = default;
};

template <class File, RecordOf<INTRORecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText, page.stAudio);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d6, page.iReserved, page.stReserved);
}
