// Flash: a Flash movie with up to four texts around it.
#pragma once

#include "document/pages/Lists.h"
#include "document/pages/TextsAround.h"

struct FLASH_TEXTRecord : TextsAround {
    Integer iVAlign = 0;      // 0 default, 1 top, 2 middle, 3 bottom
    Integer iAlign = 0;       // 0 default, 1 left, 2 centre, 3 right
    std::string stFlashFile;  // file name in the user images
    std::string stAudio;
    Integer bManualSize = kFalse;
    Integer iFlashWidth = 0;
    Integer iFlashHeight = 0;
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const FLASH_TEXTRecord&) const = default;
};

template <class File, RecordOf<FLASH_TEXTRecord> Page>
void fields(File& file, Page& page) {
    textsAround(file, page);
    file(page.stFlashFile, page.iVAlign, page.iAlign, page.stAudio);
    file.since(Version::x5, page.bManualSize, page.iFlashHeight, page.iFlashWidth);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d6, page.iReserved, page.stReserved);
}

namespace modPage_Flash_Text {

// The pages with a Flash movie.
inline int DoArrayFind_FLASH_TEXT(const Records<FLASH_TEXTRecord>& pages) {
    return lists::countWith(pages, &FLASH_TEXTRecord::stFlashFile);
}

}  // namespace modPage_Flash_Text
