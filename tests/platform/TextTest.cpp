#include "platform/Text.h"

#include <gtest/gtest.h>

#include "platform/Unicode.h"

TEST(Text, TrimTakesBlanksOnly) {
    EXPECT_EQ(text::trim("  a b \t "), "a b \t");
    EXPECT_TRUE(text::isBlank("   "));
    EXPECT_FALSE(text::isBlank("\r\n"));
}

TEST(Text, LetterCaseKnowsAccents) {
    EXPECT_EQ(text::upper("\xE9t\xE9 \x9A \xFF \xDF \xF7"), "\xC9T\xC9 \x8A \x9F \xDF \xF7");
    EXPECT_TRUE(text::equalIgnoringCase("\xC9T\xC9", "\xE9t\xE9"));
    EXPECT_EQ(text::findIgnoringCase("Caf\xE9 au lait", "\xC9 A"), 3u);
    EXPECT_EQ(text::findIgnoringCase("abc", "d"), std::string_view::npos);
}

TEST(Text, EveryByteSurvivesUnicode) {
    std::string all;
    for (int c = 1; c < 256; ++c) all += static_cast<char>(c);
    EXPECT_EQ(text::fromUtf8(text::toUtf8(all)), all);
    EXPECT_EQ(text::fromUtf16(text::toUtf16(all)), all);
    EXPECT_EQ(text::toUtf8("\x80\x92"), "\u20AC\u2019");
    EXPECT_EQ(text::fromUtf8("a\u4E2D\xC3"), "a??");
}

TEST(Unicode, PairsSurviveAndHalvesOfOneAreReplaced) {
    EXPECT_EQ(unicode::toUtf8(u"a\u0416\U0001F600"), "a\u0416\U0001F600");
    EXPECT_EQ(unicode::toUtf16("a\u0416\U0001F600\xC3"), u"a\u0416\U0001F600\uFFFD");
    EXPECT_EQ(unicode::toUtf8(std::u16string{0xDE00, 'a', 0xD83D}), "\uFFFDa\uFFFD");
}

TEST(Text, SplitAndJoinAreOpposites) {
    EXPECT_EQ(text::split("a||b|", "|"), (std::vector<std::string>{"a", "", "b", ""}));
    EXPECT_EQ(text::join(text::split("a||b|", "|"), "|"), "a||b|");
    EXPECT_EQ(text::replaceAll("aaa", "a", "aa"), "aaaaaa");
}
