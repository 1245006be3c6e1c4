// The rows of questions, with their solutions in words, and of the results of a quiz.
#include "catalogue/ChoiceLabels.h"
#include "catalogue/PageStyles.h"
#include "document/pages/LockMode.h"
#include "pagetypes/QuestionRules.h"
#include "platform/Text.h"
#include "storyboard/Templates.h"

namespace storyboard {
namespace {

template <class Item>
void addOption(Rows& rows, std::string label, const Item& option) {
    rows.answer(std::move(label), option.stText, option.bCorrect != kFalse ? "(correct)" : "");
}

void addAttempts(Rows& rows, int attempts) {
    rows.plain("Number of Attempts", std::to_string(attempts));
}

template <class Question>
void addFeedback(Rows& rows, const Question& page) {
    rows.rich("Correct Feedback", page.stFeedbackCorrect);
    rows.rich("Incorrect Feedback", page.stFeedbackIncorrect1);
    rows.rich("Additional Incorrect Feedback", page.stFeedbackFinalIncorrect);
    addAttempts(rows, attemptsOf(page));
}

template <class Question>
void addConfiguration(Rows& rows, const Question& page) {
    rows.choice("Navigation", kLockModes, page.iLockMode);
    rows.plain("Assessment Question",
               page.bCountsToScore != kFalse ? "Yes, counts to the score" : "No, does not count to the score");
}

// "Column 2: Unsafe"
std::string columnName(const DRAGDROPRecord& page, int column) {
    const std::string name = page.arrColumns.has(column - 1) ? text::trim(page.arrColumns[column - 1].stName) : "";
    const std::string place = numbered("Column ", column);
    return name.empty() || name == place ? place : place + ": " + name;
}

// "your __knees__" becomes "your [missing: knees]", in bold. A mark that nothing closes is text.
RichText withGapsMarked(RichText passage) {
    constexpr std::u16string_view kMark = u"__", kOpening = u"[missing: ", kClosing = u"]";
    constexpr int kMarkLength = kMark.size();
    const auto nextMark = [&](int from) { return passage.find(kMark, from, -1, richtext::kSkipTargets); };
    for (int open, close, done = 0; (open = nextMark(done)) >= 0 && (close = nextMark(open + kMarkLength)) >= 0;) {
        passage.replace(close, kMarkLength, kClosing);
        passage.replace(open, kMarkLength, kOpening);
        done = close - kMarkLength + static_cast<int>(kOpening.size() + kClosing.size());
        passage.changeFormat(open, done - open, [](richtext::Format& format) { format.bold = true; });
    }
    return passage;
}

void addResult(Rows& rows, const std::string& result, const std::string& richText, const PageImage& image) {
    rows.rich("Page Text (" + result + ")", richText);
    rows.picture("Image (" + result + ")", image);
}

}  // namespace

void addFields(Rows& rows, const MCQRecord& page, const Owner& owner) {
    rows.rich("Question Stem", page.stText);
    int number = 0;
    for (const MCQItemRecord& option : owner.items(&Project::arrMCQItems)) {
        if (!isOffered(option)) continue;
        addOption(rows, numbered("Option ", ++number), option);
        rows.rich(numbered("Feedback ", number), option.stFeedback);
    }
    rows.rich("Final incorrect feedback", page.stFinalFeedback);
    addAttempts(rows, attemptsOf(page));
    rows.picture("Picture File", page.Image);
    addConfiguration(rows, page);
}

void addFields(Rows& rows, const SELECTLISTRecord& page, const Owner& owner) {
    rows.rich("Question Stem", page.stText);
    int number = 0;
    for (const SELECTLISTItemRecord& option : owner.items(&Project::arrSELECTLISTItems)) {
        if (isOffered(option)) addOption(rows, numbered("Option: ", ++number), option);
    }
    addFeedback(rows, page);
    rows.picture("Picture File", page.Image);
    addConfiguration(rows, page);
}

void addFields(Rows& rows, const DRAGDROPRecord& page, const Owner& owner) {
    rows.rich("Question Stem", page.stText);
    for (int column = 1; column <= page.arrColumns.count(); ++column) {
        rows.plain(numbered("Column ", column) + " Heading", page.arrColumns[column - 1].stName);
    }
    rows.choice("Theme", garrBoards, &Board::stCaption, page.iPageStyle);
    int number = 0;
    for (const DRAGDROPItemRecord& item : owner.items(&Project::arrDRAGDROPItems)) {
        if (!isOffered(item)) continue;
        const std::string label = numbered("Drag item: ", ++number);
        rows.plain(label, text::isBlank(item.stText) ? "(image only)" : item.stText);
        rows.plain("Correct Column", columnName(page, columnOf(page, item)));
        rows.picture("Image", item.Image);
    }
    addFeedback(rows, page);
    addConfiguration(rows, page);
}

void addFields(Rows& rows, const SINGLECOLRecord& page, const Owner& owner) {
    rows.rich("Question Stem", page.stText);
    int number = 0;
    for (const SINGLECOLItemRecord& item : owner.items(&Project::arrSINGLECOLItems)) {
        if (!isOffered(item)) continue;
        ++number;
        rows.answer(numbered("Drag item: ", number), item.stText, numbered("(correct position: ", number) + ")");
        rows.plain("Match Item", item.stTarget);
    }
    addFeedback(rows, page);
    addConfiguration(rows, page);
}

void addFields(Rows& rows, const FILLGAPRecord& page, const Owner&) {
    rows.rich("Introduction", page.stText);
    rows.rich("Content", withGapsMarked(RichText::fromRtf(page.stGapText)));
    rows.plain("Answers", choosesFromLists(page) ? "Dropdown menu answers" : "Drag and Drop Answers");
    addFeedback(rows, page);
    addConfiguration(rows, page);
}

void addFields(Rows& rows, const QUIZRESULTSRecord& page, const Owner&) {
    addResult(rows, "All Correct", page.stTextFull, page.recImageFull);
    addResult(rows, "Partial Correct", page.stTextPartial, page.recImagePartial);
    addResult(rows, "All Wrong", page.stTextZero, page.recImageZero);
    rows.choice("Text and Graphic Orientation", garrPageOrientations, page.iOrientation);
    rows.plain("Navigation", page.iLockMode == LOCK_BACK ? kLockBack : kLockModes[NO_LOCK]);
}

}  // namespace storyboard
