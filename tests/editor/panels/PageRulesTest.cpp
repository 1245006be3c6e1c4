#include "editor/panels/PageRules.h"

#include <gtest/gtest.h>

#include "tests/support/RichTexts.h"
#include "tests/support/SampleCourse.h"

TEST(PageRules, AttemptsAndEmptyFlagsFollowTheirTexts) {
    const struct {
        std::string text;
        int attempts;
        bool isEmpty;
    } cases[] = {{"", 1, true},       {"   ", 1, true}, {"\r\n", 1, false},
                 {" \r\n", 2, false}, {"a", 2, false},  {std::string(40000, 'a'), 2, false}};
    for (const auto& [text, attempts, isEmpty] : cases) {
        SELECTLISTRecord question{.stFeedbackFinalIncorrect = asRichText(text), .iMaxAttempts = 7};
        settle(question);
        EXPECT_EQ(question.iMaxAttempts, attempts) << text.substr(0, 9);
        TextsAround page{.stTextLeft = asRichText(text), .bTopEmpty = kFalse, .bLeftEmpty = flag(!isEmpty)};
        settle(page);
        EXPECT_EQ(page, (TextsAround{.stTextLeft = asRichText(text), .bLeftEmpty = flag(isEmpty)}));
    }
}
