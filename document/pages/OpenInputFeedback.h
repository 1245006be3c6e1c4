// Open input feedback: the learner's earlier statements in two coloured columns.
#pragma once

#include "catalogue/Colours.h"
#include "document/pages/Fields.h"

struct OPENFEEDRecord {
    Integer iPageIndex = 0;
    Integer iStatement1 = 0;  // below 1 the left column shows stColumnText1
    Integer iStatement2 = 0;
    std::string stTitle1 = "Statement 1";
    std::string stTitle2 = "Statement 2";
    Integer iBackground1 = 1;  // 0 none, 1 shaded in lngColour1
    Long lngColour1 = glngOpenFeedColour1;
    Integer iBackground2 = 1;
    Long lngColour2 = glngOpenFeedColour2;
    std::string stText;         // above, rich text
    std::string stColumnText1;  // rich text
    std::string stAudio;
    std::string stAltContent;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const OPENFEEDRecord&) const = default;
};

template <class File, RecordOf<OPENFEEDRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.iStatement1, page.iStatement2, page.stTitle1, page.stTitle2);
    file(page.stText, page.stColumnText1, page.stAudio);
    file.sinceOr(Version::b5, page.iBackground1, 1);
    file.sinceOr(Version::b5, page.lngColour1, glngOpenFeedColour1);
    file.sinceOr(Version::b5, page.iBackground2, 1);
    file.sinceOr(Version::b5, page.lngColour2, glngOpenFeedColour2);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d6, page.iReserved, page.stReserved);
}
