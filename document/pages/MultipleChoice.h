// Multiple choice question with feedback: the page and its answers.
#pragma once

#include "document/pages/Fields.h"
#include "document/pages/Lists.h"
#include "document/pages/LockMode.h"
#include "document/pages/PageImage.h"

struct MCQRecord {
    Integer iPageIndex = 0;
    std::string stText;        // the question, rich text
    Integer iMaxAttempts = 0;  // the learner has one attempt more
    PageImage Image;
    std::string stFinalFeedback;    // rich text
    std::string stAudio;            // file name in the user images
    Integer bLockForward = kFalse;  // older files derive iLockMode from it
    Integer iLockMode = 0;          // a LockMode
    Integer iBlankLines = 0;
    std::string stAltContent;  // for accessible publishing, rich text
    Integer bCountsToScore = kFalse;
    Integer iReserved = 0;
    std::string stReserved;  // review notes

    bool operator==(const MCQRecord&) const = default;
};

struct MCQItemRecord {
    Integer iOwner = 0;  // position of its page in arrMCQ
    std::string stText;
    std::string stFeedback;  // rich text
    Integer bCorrect = kFalse;
    Integer iOrder = 0;  // from 1

    bool operator==(const MCQItemRecord&) const = default;
};

template <class File, RecordOf<MCQRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText, page.iMaxAttempts, page.Image.stFile, page.Image.stAlt);
    file.since(Version::d6, page.Image.iEffect);
    file(page.stFinalFeedback, page.stAudio);
    file.since(Version::b5, page.bLockForward, page.iBlankLines);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d5, page.bCountsToScore);
    file.sinceOr(Version::c6, page.iLockMode, [&] { return lockModeOf(page.bLockForward); });
    file.since(Version::d6, page.iReserved, page.stReserved);
}

template <class File, RecordOf<MCQItemRecord> Item>
void fields(File& file, Item& item) {
    file(item.iOwner, item.stText, item.stFeedback, item.bCorrect, item.iOrder);
}

namespace modPage_MCQ {

// The pages with a picture.
inline int DoArrayFind_MULTIPLE_CHOICE_WITH_FEEDBACK(const Records<MCQRecord>& pages) {
    return lists::countWith(pages, &MCQRecord::Image);
}

}  // namespace modPage_MCQ
