#include "platform/rtf/RichText.h"

#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <limits>

#include "platform/Text.h"
#include "tests/support/RichTexts.h"
#include "tests/support/Sources.h"

using namespace richtext;

namespace {

std::string written(std::string_view rtf) {
    return RichText::fromRtf(rtf).toRtf();
}

// What `toRtf` puts around a text in Arial.
std::string document(const std::string& body, const std::string& fonts = "", const std::string& colours = "") {
    return "{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0\\fnil\\fcharset0 Arial;}" + fonts + "}\r\n{\\colortbl ;" + colours +
           "}\r\n\\viewkind4\\uc1\\pard" + body + "\\par\r\n}";
}

}  // namespace

// Other parts of the program read these words one by one.
TEST(RichText, WritesTheAgreedForm) {
    EXPECT_EQ(
        written("{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0\\fnil\\fcharset0 Arial;}}{\\colortbl ;\\red0\\green0\\blue0;}"
                "\\viewkind4\\uc1\\pard\\cf1\\f0\\fs20 Hello \\b world\\b0\\par}"),
        document("\\cf1\\f0\\fs20 Hello \\b world\\b0", "", "\\red0\\green0\\blue0;"));
    EXPECT_EQ(
        written("{\\rtf1{\\fonttbl{\\f5 Arial;}}\\f5\\fs20 See \\ul\\protect\\v0 Annual report\\v\\'16C:\\\\a b.pdf"
                "\\cf0\\ulnone\\protect0\\v0 .}"),
        document("\\f0\\fs20 See \\cf1\\ul\\protect Annual report\\v\\'16C:\\\\a b.pdf\\cf0\\ulnone\\protect0\\v0 .",
                 "", "\\red1\\green1\\blue255;"));
}

TEST(RichText, ComesBackByteForByte) {
    Draw draw(1);
    for (int i = 0; i < 5000; ++i) {
        const RichText text = draw.richText();
        const std::string rtf = text.toRtf();
        const RichText again = RichText::fromRtf(rtf);
        ASSERT_EQ(again.toRtf(), rtf);
        ASSERT_EQ(again, text) << rtf;
    }
}

TEST(RichText, ReadsWhatAWordProcessorSaved) {
    std::ifstream file(inSources("tests/platform/rtf/RichTextOfWriter.rtf"), std::ios::binary);
    const std::string rtf{std::istreambuf_iterator<char>(file), {}};
    EXPECT_EQ(
        shown(RichText::fromRtf(rtf)),
        "Plain [b]bold[] [i]italic[] [u]underlined[] [s]struck[] [ colour 255]red[] [ size 36]big[] x[^]2[] / "
        "[centre]Caf\xE9 \x93na\xEFve\x94 \x96 don\x92t \x80\x35 ? ? ?? / [bullet]One / [bullet]Two / 1.\tFirst / "
        "[right]Right / [right]line <site|http://example.org/>\ttab / "
        "[cell 1]a / [cell 2]b / [cell 1]c / [cell 2]d / End");
}

TEST(RichText, ReadsEveryForm) {
    const struct {
        const char* rtf;
        const char* shown;
    } kCases[] = {
        {"plain\r\ntext {\\b", "plain / text {\\b"},
        {"{\\rtf1 a\\par b}", "a / b"},
        {"{\\rtf1 a\\par\\par}", "a / "},
        {"{\\rtf1 a\\{\\}\\\\\r\n\\'e9\\~\\rquote x\\u8364 ?\\uc2\\u-3913 xy!}", "a{}\\\xE9\xA0\x92x\x80?!"},
        {"{\\rtf1 a{\\b b\\i c}d\\b\\ul e\\plain f}", "a[b]b[][bi]c[]d[bu]e[]f"},
        {"{\\rtf1 a{\\pict 00ff{\\b x}}{\\*\\unknown y}{\\unknown z}\\bin3 }}}\\v secret\\v0 .}", "az."},
        {"{\\rtf1{\\colortbl;\\red1\\green2\\blue3;}\\cf1 a\\cf0 b\\cf9 c}", "[ colour 197121]a[]bc"},
        {"{\\rtf1{\\pard\\qc a\\par}b}", "[centre]a / b"},
        {"{\\rtf1\\sa100 a\\par b\\line c\\par\\par d\\par}", "a /  / b / c /  / d"},
        {"{\\rtf1{\\pntext\\f1\\'B7\\tab}a\\par{\\listtext 12.\\tab}b}", "[bullet]a / 12.\tb"},
        {"{\\rtf1 a\\par \\trowd\\cellx9\\cellx99\\intbl b\\par c\\cell d\\cell\\row}",
         "a / [cell 1]b / [cell 1]c / [cell 2]d / "},
        {"{\\rtf1 a{\\b b", "a[b]b[]"},
        // Raised and lowered; deleted while changes were tracked; in boxes and footnotes.
        {"{\\rtf1 x\\up6 2\\up0 H\\dn4 2\\dn0 O}", "x[^]2[]H[_]2[]O"},
        {"{\\rtf1 a{\\deleted b\\par}\\deleted c\\deleted0 d\\deleted e\\plain f}", "adf"},
        {"{\\rtf1\\qc a{\\shp{\\*\\shpinst{\\sp{\\sn x}{\\sv 1}}{\\shptxt\\pard box\\par}}"
         "{\\shprslt{\\*\\do{\\dptxbxtext box\\par}}}}b\\par c}",
         "[centre]ab / box / [centre]c"},
        {"{\\rtf1 a{\\*\\do\\dptxbx{\\dptxbxtext box}}{\\*\\other{\\shptxt no}}}", "a / box"},
        {"{\\rtf1 a{\\super\\chftn{\\*\\footnote\\chftn  one}}b\\chftn{\\footnote\\pard\\chftn  two\\par}\\par c}",
         "a[^]1[]b2 / c / 1 one / 2 two"},
        {"{\\rtf1 a{\\footnote b", "a / b"},
    };
    for (const auto& [rtf, expected] : kCases) EXPECT_EQ(shown(RichText::fromRtf(rtf)), expected) << rtf;
}

TEST(RichText, ReadsTheCharacterSetsOfOtherCountries) {
    const std::string fonts =
        "{\\fonttbl{\\f0\\fcharset0 A;}{\\f1\\fcharset204 A;}{\\f2\\fcharset161 A;}{\\f3\\fcharset128 A;}{\\f4 A;}}";
    const std::pair<std::string, std::u16string> cases[] = {
        {"\\ansicpg1250 Za\\'bf\\'f3\xB3\\'e6", u"Za\u017C\u00F3\u0142\u0107"},
        {"\\ansicpg1250" + fonts + "\\'e6{\\f1\\'c6}\\'e6\\f2\\'e1\\f4\\'e6", u"\u00E6\u0416\u00E6\u03B1\u0107"},
        {fonts + "\\f3\\'83A\\uc2\\u26085\\'93\\'fa!", u"\u30A2\u65E5!"},
        {"\\ansicpg1255 \\'e0\\'e1", u"\u05D0\u05D1"},
        {"\\ansicpg7 \\'e9", u"\u00E9"},
    };
    for (const auto& [body, expected] : cases) {
        EXPECT_EQ(RichText::fromRtf(written("{\\rtf1" + body + "}")).text(), expected) << body;
    }
}

TEST(RichText, FindsTheLinksOfEveryForm) {
    const struct {
        const char* body;
        const char* shown;
    } kCases[] = {
        // As it is written today; after the caption's font; where two links touch.
        {"\\ul\\protect a\\v\\'16b\\cf0\\ulnone\\protect0\\v0 c", "<a|b>c"},
        {"\\cf1\\ul\\protect\\f0\\fs24 a\\b b\\v\\'16c\\b0\\ulnone\\protect0\\v0 d", "<ab|c>d"},
        {"\\protect a\\v\\'16b\\protect0\\v0 \\protect a\\v\\'16b\\protect0\\v0 ", "<a|b><a|b>"},
        // Without a caption, without protection, without an end.
        {"a\\b\\protect \\v\\'16b\\protect0\\v0\\b0 c", "a[b]<|b>[]c"},
        {"a\\v\\'16\\'e9\\{\\\\\\v0 b", "<a|\xE9{\\>b"},
        {"\\protect a\\v\\'16b\\par", "<a|b>"},
        // Of a word processor.
        {"{\\field{\\*\\fldinst{ HYPERLINK \"C:\\\\\\\\a b\" }}{\\fldrslt{\\ul x}{\\b y}}}z", "<xy|C:\\a b>z"},
        {"{\\field{\\*\\fldinst PAGE}{\\fldrslt 7}}{\\field{\\*\\fldinst HYPERLINK \"\"}{\\fldrslt x}}", "7x"},
        {"{\\field{\\*\\fldinst HYPERLINK \\\\l \"_Toc1\"}{\\fldrslt x}}", "x"},
        {"{\\field{\\*\\fldinst HYPERLINK \"#top\"}{\\fldrslt x}}", "x"},
        {"{\\field{\\*\\fldinst HYPERLINK \"JavaScript://f()\"}{\\fldrslt x}}", "x"},
        {"{\\field{\\*\\fldinst HYPERLINK \"https://a\"}{\\*\\fldrslt x}}", "<x|https://a>"},
        {"{\\field{\\*\\fldinst HYPERLINK \"www.a.org:80/b\"}{\\fldrslt x}}", "<x|http://www.a.org:80/b>"},
        // The older form, whole and damaged.
        {"\\v\\'10\\'16a\\'17\\protect\\v0  b\\protect0\\v\\'11\\v0 c", "<b|a>c"},
        {"x\\v\\'10\\'16a\\'17\\v0 b\\v\\'11\\v0 c", "x<b|a>c"},
        {"\\v\\'10\\'16\\'17\\protect\\v0 b\\protect0\\v\\'11\\v0 c", "b [Lost Link] c"},
        {"\\v\\'10\\'16a\\'17\\v\\'11\\v0 c", "<Damage Link ~ Recovered URL|a>c"},
    };
    for (const auto& [body, expected] : kCases) {
        EXPECT_EQ(shown(RichText::fromRtf("{\\rtf1 " + std::string(body) + "}")), expected) << body;
    }
}

// A replacement changes the plain text as it would change a string, unless it cuts a link or a line end in two.
TEST(RichText, ReplacesAsAStringDoes) {
    Draw draw(2);
    for (int i = 0; i < 5000; ++i) {
        RichText text = draw.richText();
        std::u16string plain = text.text();
        const int start = draw.below(text.length() + 1);
        const int end = start + draw.below(std::min(text.length() - start, 12) + 1);
        const std::u16string with = draw.below(4) ? draw.characters(5) + (draw.below(4) ? u"" : u"\r\nx") : u"";

        const auto isInLineEnd = [&](int at) { return at > 0 && plain.compare(at - 1, 2, u"\r\n") == 0; };
        bool cutsLink = false;
        bool isInLink = false;
        for (const Link& link : text.links()) {
            const int mark = link.start + static_cast<int>(link.caption.size());
            const int behind = link.start + link.length;
            if (start >= behind || end <= link.start || (start <= link.start && end >= behind)) continue;
            cutsLink = true;
            isInLink = end <= mark ? start >= link.start : start > mark && end <= behind;
        }
        if (isInLineEnd(start) || isInLineEnd(end)) continue;
        if (!cutsLink) {
            ASSERT_EQ(text.range(start, end - start).text(), plain.substr(start, end - start));
        }
        if (cutsLink && (!isInLink || with.find(u'\r') != std::u16string::npos)) continue;
        text.replace(start, end - start, with);
        ASSERT_EQ(text.text(), plain.replace(start, end - start, with));
        ASSERT_EQ(written(text.toRtf()), text.toRtf());
    }
}

TEST(RichText, FindsWords) {
    const RichText text = RichText::fromRtf(
        "{\\rtf1 caf\\'e9 cat concat\\par \\protect Cat\\v\\'16cat.pdf\\protect0\\v0 {\\b CA}F\\'c9}");
    const struct {
        const char* wanted;
        int start, end, options, position;
    } kCases[] = {
        {"cat", 0, -1, 0, 5},
        {"cat", 6, -1, 0, 12},
        {"cat", 6, -1, kWholeWord, 17},
        {"cat", 6, -1, kWholeWord + kMatchCase, 21},
        {"cat", 6, 14, 0, -1},
        {"cat", 17, -1, kSkipTargets, 17},
        {"cat", 18, -1, kSkipTargets, -1},
        {"CAF", 18, -1, kSkipTargets, 28},
        {"CAF\xC9", 1, -1, 0, 28},
        {"caf", 0, -1, kWholeWord, -1},
        {"concat\r\ncat", 0, -1, 0, -1},
        {"", 0, -1, 0, -1},
    };
    for (const auto& [wanted, start, end, options, position] : kCases) {
        EXPECT_EQ(text.find(text::toUtf16(wanted), start, end, options), position) << wanted << start;
    }
}

TEST(RichText, FormatsARange) {
    RichText text = RichText::fromText(u"one two\r\nthree");
    text.changeFormat(4, 7, [](Format& format) { format.bold = true; });
    text.changeParagraphs(0, 9, [](Paragraph& paragraph) { paragraph.bullet = true; });
    EXPECT_EQ(shown(text), "[bullet]one [b]two[] / [b]th[]ree");

    text.replace(4, 3, RichText{{Paragraph{{link(u"2", u"two.pdf")}}}});
    text.changeFormat(4, 1, [](Format& format) {
        format.colour = 0;
        format.underline = false;
        format.italic = true;
    });
    EXPECT_EQ(shown(text), "[bullet]one [i]<2|two.pdf>[] / [b]th[]ree");
    EXPECT_EQ(text.links(), (std::vector<Link>{{4, 9, u"2", u"two.pdf"}}));
    EXPECT_EQ(text.paragraphs[0].runs[1].format.colour, kLinkColour);
}

TEST(RichText, CutsAndPastesRanges) {
    const RichText lines = RichText::fromRtf("{\\rtf1{\\pntext\\'b7}one\\par\\b two\\par}");
    const RichText table = RichText::fromRtf("{\\rtf1\\trowd\\cellx9\\intbl x\\cell\\row}");
    const struct {
        int start, length;
        RichText with;
        const char* shown;
    } kCases[] = {
        {0, 5, RichText(), "[b]two[]"},
        {3, std::numeric_limits<int>::max(), RichText(), "[bullet]one"},
        {1, 0, lines.range(5, 2), "[bullet]o[b]tw[]ne / [b]two[]"},
        {8, 0, lines.range(0, 5), "[bullet]one / [b]two[]one / "},
        {5, 0, lines.range(0, 5), "[bullet]one / [bullet]one / [b]two[]"},
        {1, 0, table, "[bullet]o / [cell 1]x / [bullet]ne / [b]two[]"},
    };
    for (const auto& [start, length, with, expected] : kCases) {
        RichText text = lines;
        text.replace(start, length, with);
        EXPECT_EQ(shown(text), expected);
    }
}
