#include "editor/panels/PageRules.h"

#include "catalogue/PageStyles.h"
#include "platform/Text.h"
#include "platform/rtf/RichText.h"

namespace {

std::string plainTextOf(const std::string& richText) {
    return text::fromUtf16(RichText::fromRtf(richText).text());
}

template <class Question>
void settleQuestion(Question& page) {
    if (page.iLockMode < NO_LOCK || page.iLockMode > LOCK_FORWARD_BACK_MENU) page.iLockMode = NO_LOCK;
}

template <class Question>
void settleWithAttempts(Question& page) {
    settleQuestion(page);
    page.iMaxAttempts = FeedbackFinal_Check(plainTextOf(page.stFeedbackFinalIncorrect));
}

}  // namespace

Integer FeedbackFinal_Check(const std::string& plainText) {
    return text::isBlank(plainText) || plainText.find_first_not_of("\r\n") == std::string::npos ? 1 : 2;
}

void settle(MCQRecord& page) {
    settleQuestion(page);
}

void settle(SELECTLISTRecord& page) {
    settleWithAttempts(page);
}

void settle(DRAGDROPRecord& page) {
    settleWithAttempts(page);
}

void settle(SINGLECOLRecord& page) {
    settleWithAttempts(page);
}

void settle(FILLGAPRecord& page) {
    settleQuestion(page);
}

void settle(QUIZRESULTSRecord& page) {
    if (page.iLockMode != LOCK_BACK) page.iLockMode = NO_LOCK;
}

void settle(TEXTGRAPHRecord& page) {
    if (std::ranges::count(garrColours, page.stOverlayColour, &NamedColour::stHtmlColour) > 0) return;
    page.stOverlayColour = garrColours[0].stHtmlColour;
}

void settle(TextsAround& page) {
    const auto isEmpty = [](const std::string& richText) { return flag(text::isBlank(plainTextOf(richText))); };
    page.bTopEmpty = isEmpty(page.stTextTop);
    page.bBottomEmpty = isEmpty(page.stTextBottom);
    page.bLeftEmpty = isEmpty(page.stTextLeft);
    page.bRightEmpty = isEmpty(page.stTextRight);
}

void settle(FLASH_TEXTRecord& page) {
    settle(static_cast<TextsAround&>(page));
    page.bManualSize = flag(page.bManualSize != kFalse);
}
