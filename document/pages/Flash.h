// Flash, the older template: no menu offers it, but old projects hold such pages.
#pragma once

#include "document/pages/Fields.h"

struct FLASHRecord {
    Integer iPageIndex = 0;
    std::string stText;
    std::string stFlashFile;  // file name in the user images
    std::string stText3;      // what the panel edits as the sound
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const FLASHRecord&) const = default;
};

template <class File, RecordOf<FLASHRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText, page.stFlashFile, page.stText3);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d6, page.iReserved, page.stReserved);
}
