#include "pagetypes/QuestionRules.h"

#include "platform/rtf/RichText.h"

bool isFilled(std::string_view richText) {
    return RichText::fromRtf(richText).text().find_first_not_of(u" \t\r\n") != std::u16string::npos;
}
