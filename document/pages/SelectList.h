// Select from list with feedback: a question with options, any number of them right.
#pragma once

#include "document/pages/Fields.h"
#include "document/pages/Lists.h"
#include "document/pages/LockMode.h"
#include "document/pages/PageImage.h"

struct SELECTLISTRecord {
    Integer iPageIndex = 0;
    std::string stText;  // the question, rich text
    PageImage Image;
    std::string stFeedbackCorrect;  // rich text, like the other two
    std::string stFeedbackIncorrect1;
    std::string stFeedbackFinalIncorrect;
    Integer iMaxAttempts = 1;  // 1 or 2
    std::string stAudio;
    Integer bLockForward = kFalse;
    Integer iLockMode = 0;
    Integer iBlankLines = 0;
    std::string stAltContent;
    Integer bCountsToScore = kFalse;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const SELECTLISTRecord&) const = default;
};

struct SELECTLISTItemRecord {
    Integer iOwner = 0;
    Integer iOrder = 0;
    std::string stText;
    Integer bCorrect = kFalse;

    bool operator==(const SELECTLISTItemRecord&) const = default;
};

template <class File, RecordOf<SELECTLISTRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText, page.Image.stFile, page.Image.stAlt);
    file.since(Version::d6, page.Image.iEffect);
    file(page.stFeedbackCorrect, page.stFeedbackIncorrect1, page.stFeedbackFinalIncorrect, page.iMaxAttempts);
    file(page.stAudio);
    file.since(Version::b5, page.bLockForward, page.iBlankLines);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d5, page.bCountsToScore);
    file.sinceOr(Version::c6, page.iLockMode, [&] { return lockModeOf(page.bLockForward); });
    file.since(Version::d6, page.iReserved, page.stReserved);
}

template <class File, RecordOf<SELECTLISTItemRecord> Item>
void fields(File& file, Item& item) {
    file(item.iOwner, item.stText, item.bCorrect, item.iOrder);
}

namespace modPage_SELECTLIST {

// The pages with a picture.
inline int DoArrayFind_SELECTLIST(const Records<SELECTLISTRecord>& pages) {
    return lists::countWith(pages, &SELECTLISTRecord::Image);
}

}  // namespace modPage_SELECTLIST
