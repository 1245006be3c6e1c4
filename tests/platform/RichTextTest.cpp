#include "platform/RichText.h"

#include <gtest/gtest.h>

#include <random>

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

// Values as the program makes them, drawn from a fixed seed.
class Draw {
  public:
    explicit Draw(unsigned seed) : numbers_(seed) {}

    int below(int limit) { return std::uniform_int_distribution<>(0, limit - 1)(numbers_); }

    RichText richText() {
        RichText text;
        text.paragraphs.clear();
        for (int count = 1 + below(5); count > 0; --count) {
            if (below(8) == 0) addRow(text);
            text.paragraphs.push_back(paragraph());
        }
        return text;
    }

    std::u16string characters(int most) {
        constexpr std::u16string_view kAll =
            u"ab Z09\\\\{}'?;-\u00E9\u2019\u20AC\u00A0\u0081\u0080\u4E2D\uFB01\U0001F600";
        std::u16string text;
        for (int count = 1 + below(most); count > 0; --count) text += kAll[below(kAll.size())];
        return text;
    }

  private:
    Paragraph paragraph() {
        Paragraph paragraph;
        paragraph.alignment = static_cast<Alignment>(below(4));
        paragraph.bullet = below(3) == 0;
        for (int count = below(5); count > 0; --count) {
            Run run{characters(8), format(), {}};
            if (below(4) == 0) run = link(below(6) ? run.text : u"", characters(9), run.format);
            const bool likeBefore = !run.target && !paragraph.runs.empty() && !paragraph.runs.back().target &&
                                    paragraph.runs.back().format == run.format;
            if (!likeBefore) paragraph.runs.push_back(run);
        }
        return paragraph;
    }

    void addRow(RichText& text) {
        const int cells = 1 + below(3);
        Row row{{below(100)}, below(2) == 0};
        for (int cell = 1; cell <= cells; ++cell) row.edges.push_back(1000 * cell);
        for (int cell = 1; cell <= cells; ++cell) {
            for (int count = 1 + below(2); count > 0; --count) {
                text.paragraphs.push_back(paragraph());
                text.paragraphs.back().cell = cell;
                text.paragraphs.back().row = std::exchange(row, {});
            }
        }
    }

    Format format() {
        constexpr const char* kFonts[] = {"Arial", "Times New Roman", "Symbol", "Sch\xF6n"};
        constexpr int kColours[] = {kAutomatic, 0, 0xFF, kLinkColour};
        const auto flag = [&] { return below(4) == 0; };
        return {kFonts[below(4)], 16 + below(3), kColours[below(4)],           flag(), flag(),
                flag(),           flag(),        static_cast<Script>(below(3))};
    }

    std::mt19937 numbers_;
};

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
