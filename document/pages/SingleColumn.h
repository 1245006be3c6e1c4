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

namespace modPage_SINGLECOL {

// An item of the exercise as a published page shows it.
struct SINGLECOLAnswer {
    std::string stText;
    int iCorrectPos = 0;  // the target it belongs on, from 1
};

// The exercise that the items of one page make, in the right order.
struct Exercise {
    Records<SINGLECOLAnswer> answers;
    Records<std::string> targets;  // the labels of the targets
    bool hasTargetTexts = false;
};
Exercise gWriteHTML_SINGLE_COL_DRAG_AND_DROP_Reorder(Records<SINGLECOLItemRecord> items);

// Shuffles the answers.
void gWriteHTML_SINGLE_COL_DRAG_AND_DROP_ReorderAnswers(Records<SINGLECOLAnswer>& answers);

// For each target the place of its answer among the shuffled ones: "3_1_2".
std::string answerString(const Records<SINGLECOLAnswer>& answers);

}  // namespace modPage_SINGLECOL
