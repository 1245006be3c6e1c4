#include "pagetypes/QuestionRules.h"

#include "platform/rtf/RichText.h"

bool isFilled(std::string_view richText) {
    return RichText::fromRtf(richText).text().find_first_not_of(u" \t\r\n") != std::u16string::npos;
}

bool hasGaps(const FILLGAPRecord& record) {
    const std::u16string passage = RichText::fromRtf(record.stGapText).visibleText();
    const std::size_t open = passage.find(u"__");
    return open != std::u16string::npos && passage.find(u"__", open + 2) != std::u16string::npos;
}
