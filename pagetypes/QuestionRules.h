// What a learner meets of a question: which of its items, in which column, and with how many attempts. The page writers
// and the storyboard go by the same rules.
#pragma once

#include <string_view>

#include "document/Project.h"
#include "output/QuestionScripts.h"
#include "platform/Text.h"

// Whether a rich text holds more than blanks and line ends.
bool isFilled(std::string_view richText);

template <class Item>
bool isOffered(const Item& item) {
    return !text::isBlank(item.stText);
}

inline bool isOffered(const DRAGDROPItemRecord& item) {
    return !text::isBlank(item.stText) || !text::isBlank(item.Image.stFile);
}

// From 1. An item whose column was deleted belongs to the first.
inline int columnOf(const DRAGDROPRecord& record, const DRAGDROPItemRecord& item) {
    return record.arrColumns.has(item.iColumn - 1) ? item.iColumn : 1;
}

// Whether a word of the passage is missing, by the page's own rule. "____" leaves a gap, but no word for it.
bool hasGaps(const FILLGAPRecord& record);

inline bool choosesFromLists(const FILLGAPRecord& record) {
    return record.iInputType == 1;
}

inline int attemptsOf(const MCQRecord& record) {
    return record.iMaxAttempts + 1;
}

inline int attemptsOf(const SELECTLISTRecord& record) {
    return modPage::gWriteHTML_MaxNoAttempts(record.iMaxAttempts) ? 2 : 1;
}

inline int attemptsOf(const SINGLECOLRecord& record) {
    return modPage::gWriteHTML_MaxNoAttempts(record.iMaxAttempts) ? 2 : 1;
}

// The page holds no number: its script counts this way (runtime/questions/drag-and-drop.js).
inline int attemptsOf(const DRAGDROPRecord& record) {
    return isFilled(record.stFeedbackFinalIncorrect) ? 2 : 1;
}

// A wrong answer with only one feedback is the last.
inline int attemptsOf(const FILLGAPRecord& record) {
    return isFilled(record.stFeedbackIncorrect1) && isFilled(record.stFeedbackFinalIncorrect) ? 2 : 1;
}
