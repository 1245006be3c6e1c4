// Missing words: a passage with gaps that the learner fills.
#pragma once

#include "document/pages/Fields.h"
#include "document/pages/LockMode.h"

struct FILLGAPRecord {
    Integer iPageIndex = 0;
    std::string stAudio;
    std::string stAltContent;
    std::string stGapText;          // the passage, rich text; each missing word stands between "__" and "__"
    Integer iInputType = 0;         // 1 picks the words from lists, any other value drags them
    std::string stFeedbackCorrect;  // rich text, like the other two
    std::string stFeedbackIncorrect1;
    std::string stFeedbackFinalIncorrect;
    std::string stPlainText;  // searched and spell-checked, but on no page
    std::string stText;       // above the passage, rich text
    Integer bCountsToScore = kFalse;
    Integer bLockPage = kFalse;  // older files derive iLockMode from it
    Integer iLockMode = 0;
    Integer iReserved = 0;
    std::string stReserved;

    bool operator==(const FILLGAPRecord&) const = default;
};

template <class File, RecordOf<FILLGAPRecord> Page>
void fields(File& file, Page& page) {
    file(page.iPageIndex, page.iInputType, page.bLockPage, page.bCountsToScore, page.stAltContent, page.stAudio);
    file(page.stFeedbackCorrect, page.stFeedbackFinalIncorrect, page.stFeedbackIncorrect1);
    file(page.stPlainText, page.stGapText, page.stText);
    file.sinceOr(Version::c6, page.iLockMode, [&] { return lockModeOf(page.bLockPage); });
    file.since(Version::d6, page.iReserved, page.stReserved);
}
