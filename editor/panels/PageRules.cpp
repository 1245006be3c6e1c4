#include "editor/panels/PageRules.h"

#include <algorithm>
#include <vector>

#include "catalogue/PageStyles.h"
#include "platform/Text.h"
#include "platform/rtf/RichText.h"
#include "platform/rtf/RtfTokens.h"

namespace {

// A control word with its number, and with its closing blank unless the word before it needs that.
struct Place {
    std::size_t start, length;
    std::optional<int> number;
};

std::vector<Place> placesOf(std::string_view word, std::string_view rtf) {
    std::vector<Place> places;
    RtfTokens tokens(rtf);
    std::size_t openEnd = std::string_view::npos;  // of the last word, when no blank closed it
    for (RtfToken token; tokens.next(token);) {
        if (token.kind != RtfToken::Kind::Word) continue;
        const std::size_t start = token.text.data() - rtf.data() - 1;
        std::size_t end = start + 1 + token.text.size();
        if (token.number) end = std::min(rtf.find_first_not_of("0123456789", end + 1), rtf.size());
        const bool followsWord = openEnd == start, isWanted = token.text == word;
        if (isWanted) places.push_back({start, end - start + (tokens.endedInBlank() && !followsWord), token.number});
        openEnd = tokens.endedInBlank() || (isWanted && !followsWord) ? std::string_view::npos : end;
    }
    return places;
}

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

std::string withoutOpenFormats(const std::string& richText) {
    std::string rtf = richText;
    const std::vector<Place> protects = placesOf("protect", rtf);
    if (std::ranges::none_of(protects, [](const Place& place) { return place.number == 0; })) {
        std::for_each(protects.rbegin(), protects.rend(), [&](const Place& at) { rtf.erase(at.start, at.length); });
    }
    const std::vector<Place> underlines = placesOf("ul", rtf);
    if (!underlines.empty() && placesOf("ulnone", rtf).empty()) rtf.erase(underlines[0].start, underlines[0].length);
    return rtf;
}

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
