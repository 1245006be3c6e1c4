#include "editor/panels/PageRules.h"

#include <gtest/gtest.h>

#include "tests/support/RichTexts.h"
#include "tests/support/SampleCourse.h"

TEST(PageRules, FormatsThatNeverEndAreLeftOutAndNoTextWithThem) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(a\protect b\protect c)", "abc"}, {R"(\b\protect b)", R"(\b b)"},
        {R"(\protect\protect1 b)", "b"},     {R"(\protect a\protect0 b)", nullptr},
        {R"(a \ul b\ul c)", R"(a b\ul c)"},  {R"(\fs20\ul\protect a)", R"(\fs20 a)"},
        {R"(\ul a\ulnone b)", nullptr},      {R"(C:\\ultra and C:\\protect)", nullptr},
        {R"(\uldb a\protected b)", nullptr}, {R"(\ul C:\\ulnone)", R"(C:\\ulnone)"}};
    for (const auto& [stored, shown] : cases) EXPECT_EQ(withoutOpenFormats(stored), shown ? shown : stored);
}

TEST(PageRules, WhatTheProgramWritesHasNoOpenFormats) {
    richtext::Draw draw(3);
    for (int i = 0; i < 300; ++i) {
        const std::string stored = draw.richText().toRtf();
        ASSERT_EQ(withoutOpenFormats(stored), stored);
    }
}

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
