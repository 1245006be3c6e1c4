#include "platform/rtf/OpenFormats.h"

#include <gtest/gtest.h>

#include "tests/support/RichTexts.h"

using richtext::withoutOpenFormats;

TEST(OpenFormats, ThatNeverEndAreLeftOutAndNoTextWithThem) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(a\protect b\protect c)", "abc"}, {R"(\b\protect b)", R"(\b b)"},
        {R"(\protect\protect1 b)", "b"},     {R"(\protect a\protect0 b)", nullptr},
        {R"(a \ul b\ul c)", R"(a b\ul c)"},  {R"(\fs20\ul\protect a)", R"(\fs20 a)"},
        {R"(\ul a\ulnone b)", nullptr},      {R"(C:\\ultra and C:\\protect)", nullptr},
        {R"(\uldb a\protected b)", nullptr}, {R"(\ul C:\\ulnone)", R"(C:\\ulnone)"}};
    for (const auto& [stored, shown] : cases) EXPECT_EQ(withoutOpenFormats(stored), shown ? shown : stored);
}

TEST(OpenFormats, AreNeverWritten) {
    richtext::Draw draw(3);
    for (int i = 0; i < 300; ++i) {
        const std::string stored = draw.richText().toRtf();
        ASSERT_EQ(withoutOpenFormats(stored), stored);
    }
}
