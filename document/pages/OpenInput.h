// Open input: the learner types a statement, which an open input feedback page can show again.
#pragma once

#include "document/pages/Fields.h"

struct OPEN_INRecord {
    Integer iPageIndex = 0;
    Integer iStatement = 0;  // number under which the learner's text is kept, 0 for not at all
    std::string stText;      // above, rich text
    std::string stSideText;  // beside the text area, rich text
    std::string stAudio;
    Integer bShowPrint = kTrue;  // link to a printable version
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const OPEN_INRecord&) const = default;
};

template <class File, RecordOf<OPEN_INRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.iStatement, page.stText, page.stSideText, page.stAudio);
    file.sinceOr(Version::a5, page.bShowPrint, kTrue);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d6, page.iReserved, page.stReserved);
}
