// Single column drag and drop: items that the learner puts in order, each on its target.
#pragma once

#include "document/pages/Fields.h"
#include "document/pages/LockMode.h"

struct SINGLECOLRecord {
    Integer iPageIndex = 0;
    std::string stText;             // the question, rich text
    std::string stFeedbackCorrect;  // rich text, like the other two
    std::string stFeedbackIncorrect1;
    std::string stFeedbackFinalIncorrect;
    Integer iMaxAttempts = 1;  // 2 gives two attempts, any other value one
    std::string stAudio;
    Integer bLockForward = kFalse;
    Integer iLockMode = 0;
    std::string stAltContent;
    Integer bCountsToScore = kFalse;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const SINGLECOLRecord&) const = default;
};

struct SINGLECOLItemRecord {
    Integer iOwner = 0;
    Integer iOrder = 0;  // the right order of the exercise
    std::string stText;
    std::string stTarget;  // label of the item's target, empty for none
    Integer iSpare = 0;

    bool operator==(const SINGLECOLItemRecord&) const = default;
};

template <class File, RecordOf<SINGLECOLRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.stText, page.stFeedbackCorrect, page.stFeedbackFinalIncorrect, page.iMaxAttempts);
    file(page.stFeedbackIncorrect1, page.stAudio);
    file.since(Version::b5, page.bLockForward);
    file.since(Version::c5, page.stAltContent);
    file.since(Version::d5, page.bCountsToScore);
    file.sinceOr(Version::c6, page.iLockMode, [&] { return lockModeOf(page.bLockForward); });
    file.since(Version::d6, page.iReserved, page.stReserved);
}

template <class File, RecordOf<SINGLECOLItemRecord> Item>
void fields(File& file, Item& item) {
    file(item.iOwner, item.stText);
    file.since(Version::z5, item.stTarget);
    file(item.iSpare, item.iOrder);
}
