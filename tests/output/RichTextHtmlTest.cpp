#include "output/converter/RichTextHtml.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <new>
#include <random>

#include "output/converter/FontTags.h"
#include "platform/Text.h"
#include "platform/rtf/RichText.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"
#include "tests/support/VisibleText.h"

namespace {

const std::string kDefault = "#990099";

std::string converted(std::string_view rtf, FinalBreaks finalBreaks = FinalBreaks::Drop) {
    return modRTF2HTML3::ConvertRtfToHtml(rtf, 12, finalBreaks, kDefault);
}

std::string wrapped(const std::string& html) {
    return "<font class=\"mainText\">" + html + "</font>";
}

const std::map<std::string, std::string> kAddresses = {
    {"report \"1\".pdf", "../../included_files/report %221%22.pdf"},
    {"caf\xE9{1}.doc", "../../included_files/caf%C3%A9{1}.doc"},
    {"S:\\docs\\a.doc", "file:///S:/docs/a.doc"},
    {"\\\\server\\x", "file://server/x"},
    {"http://host/a?b=1&c=2", "http://host/a?b=1&amp;c=2"},
    {"mailto:a@b.c", "mailto:a@b.c"},
};

std::string escaped(std::string_view text) {
    std::string rtf;
    for (const unsigned char c : text) {
        char code[8];
        std::snprintf(code, sizeof code, "\\'%02x", c);
        if (c == '\\' || c == '{' || c == '}') rtf += '\\';
        rtf += c < 0x80 ? std::string(1, static_cast<char>(c)) : code;
    }
    return rtf;
}

// Draws texts in the form that the rich-text box writes.
class Designer {
  public:
    explicit Designer(unsigned seed) : dice_(seed) {}

    std::string text() {
        rtf_ =
            "{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0\\fnil\\fcharset0 Arial;}{\\f1\\fnil\\fcharset2 Symbol;}}\r\n"
            "{\\colortbl "
            ";\\red1\\green1\\blue255;\\red0\\green0\\blue0;\\red200\\green16\\blue0;\\red0\\green0\\blue0;}\r\n"
            "\\viewkind4\\uc1";
        on_ = {};
        colour_ = 0;
        word("\\pard");
        if (roll(4)) word("\\f0\\fs20");
        for (int i = roll(8); i >= 0; --i) paragraph();
        return rtf_ + "}";
    }

  private:
    int roll(int sides) { return static_cast<int>(dice_() % sides); }

    void word(std::string_view control) {
        rtf_ += control;
        inWord_ = true;
    }
    void write(std::string_view text) {
        if (inWord_) rtf_ += ' ';
        inWord_ = false;
        rtf_ += text;
    }

    void paragraph() {
        const bool isItem = roll(3) == 0;
        if (isItem != wasItem_ || roll(3) == 0) {
            word("\\pard");
            if (roll(4) == 0) word(roll(2) ? "\\qc" : "\\qr");
        }
        if (isItem) {
            rtf_ += "{\\pntext\\f1\\'B7\\tab}";
            if (!wasItem_) rtf_ += "{\\*\\pn\\pnlvlblt\\pnf1\\pnindent0{\\pntxtb\\'B7}}\\fi-200\\li200";
            inWord_ = !wasItem_;
        }
        wasItem_ = isItem;
        for (int i = roll(6); i > 0; --i) {
            changeLook();
            roll(8) == 0 ? link() : write(phrase());
        }
        if (roll(3) == 0) changeLook();
        rtf_ += "\\par\r\n";
        inWord_ = false;
    }

    void changeLook() {
        static constexpr const char* kWords[][2] = {
            {"\\b0", "\\b"}, {"\\i0", "\\i"}, {"\\ulnone", "\\ul"}, {"\\strike0", "\\strike"}};
        for (int i = roll(4); i > 0; --i) {
            const int kind = roll(8);
            if (kind < 4) word(kWords[kind][on_[kind] = !on_[kind]]);
            if (kind == 4) word((script_ = !script_) ? roll(2) ? "\\super" : "\\sub" : "\\nosupersub");
            if (kind == 5) word(roll(2) ? "\\fs20" : "\\fs24");
            if (kind >= 6) word("\\cf" + std::to_string(colour_ = roll(5)));
        }
    }

    std::string phrase() {
        static constexpr const char* kPhrases[] = {"word",
                                                   " two words ",
                                                   ", comma",
                                                   ".",
                                                   " ",
                                                   "   ",
                                                   "if a < b",
                                                   "<your name>",
                                                   "the <title> tag",
                                                   "R&D 5 > 3",
                                                   "C:\\\\info\\\\pict",
                                                   "\\{x\\}",
                                                   "caf\\'e9",
                                                   "Don\\'92t \\'80 5\\'97",
                                                   "wait\\'85",
                                                   "Brisa\\'99",
                                                   "\\u8217?x \\u-10179?\\u-8704?",
                                                   "a\\tab b",
                                                   "one\\line two",
                                                   "\\'a0x"};
        return kPhrases[roll(std::size(kPhrases))];
    }

    void link() {
        auto target = kAddresses.begin();
        std::advance(target, roll(static_cast<int>(kAddresses.size())));
        static constexpr const char* kCaptions[] = {"Report", "a < b \\'e9\\\\", "the \\{file\\}"};
        word("\\cf1");
        if (!on_[2]) word("\\ul");
        word("\\protect");
        if (roll(2)) word("\\v0");
        write(kCaptions[roll(3)]);
        rtf_ += "\\v\\'16" + escaped(target->first);
        colour_ = roll(2) ? 0 : roll(5);
        word("\\cf" + std::to_string(colour_) + "\\ulnone\\protect0\\v0");
        on_[2] = false;
        write("");
    }

    std::mt19937 dice_;
    std::string rtf_;
    bool inWord_ = false;
    bool wasItem_ = false;
    std::array<bool, 4> on_{};
    bool script_ = false;
    int colour_ = 0;
};

std::map<std::string, std::string> colourClasses() {
    std::map<std::string, std::string> classes;
    for (const ColourClass& one : garrColourClasses.list()) classes[one.ClassName] = one.Colour;
    return classes;
}

// Both ways of writing looks, and how many characters they were compared on.
std::size_t comparePages(const std::string& rtf) {
    VisibleText typed = readRtf(rtf, kDefault);
    for (VisibleCharacter& c : typed) {
        if (!c.link.empty()) c.link = kAddresses.at(c.link);
    }
    for (const FontTags fontTags : {FontTags::Keep, FontTags::Clean}) {
        const std::string html = modPage::gWriteHTML_DoRTFtoHTML(rtf, kDefault, FinalBreaks::Drop, fontTags);
        SCOPED_TRACE(rtf + "\n" + html);
        try {
            const VisibleText shown = readHtml(html, kDefault, colourClasses());
            const auto [one, other] = std::ranges::mismatch(typed, shown);
            if (one != typed.end() && other != shown.end()) {
                EXPECT_EQ(*one, *other);
            }
            EXPECT_EQ(typed.size(), shown.size());
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
    }
    return typed.size();
}

}  // namespace

TEST(RichTextHtml, ThePageShowsWhatTheDesignerTyped) {
    Designer designer(6);
    std::size_t characters = 0;
    for (int i = 0; i < 5000 && !HasFailure(); ++i) {
        const std::string rtf = designer.text();
        characters += comparePages(rtf);
        characters += comparePages(RichText::fromRtf(rtf).toRtf());
    }
    EXPECT_GT(characters, 500000u);
}

TEST(RichTextHtml, WritesTheTagsThatPagesExpect) {
    const std::string hello =
        "{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0\\fnil\\fcharset0 Arial;}}{\\colortbl ;\\red0\\green0\\blue0;}"
        "\\viewkind4\\uc1\\pard\\cf1\\f0\\fs20 Hello \\b world\\b0\\par}";
    EXPECT_EQ(converted(hello), wrapped("<font color=\"#990099\">Hello <b>world</b></font>"));
    EXPECT_EQ(converted(hello, FinalBreaks::Keep), wrapped("<font color=\"#990099\">Hello <b>world<br></b></font>"));
    EXPECT_EQ(converted(""), "");
    EXPECT_EQ(converted("{\\rtf1\\pard\\par\r\n\\par\r\n}"), "");

    const std::pair<std::string, std::string> cases[] = {
        {"\\b a\\i b\\b0 c", "<b>a<i>b</i></b><i>c</i>"},
        {"\\b Bold\\b0, plain", "<b>Bold</b>, plain"},
        {"Intro\\par\\pard\\qc Middle\\par\r\n\\pard\\qr End",
         "Intro<br><table width=100%><tr><td align=\"center\">Middle</td></tr></table><br>"
         "<table width=100%><tr><td align=\"right\">End</td></tr></table>"},
        {"Intro\\par\r\n\\pard{\\pntext\\'B7\\tab}One\\par\r\n{\\pntext\\'B7\\tab}Two\\par\r\n\\pard After",
         "Intro<br><ul><li>One</li><li>Two</li></ul>After"},
        {"{\\pntext\\'B7\\tab}\\par\r\n\\pard no item", "<br>no item"},
        {"Don\\'92t\\~pay \\'80 5\\'ae\\'85 \\ldblquote x\\rdblquote\\'99",
         "Don&rsquo;t&nbsp;pay &euro; 5&reg;... &ldquo;x&rdquo;<sup>TM</sup>"},
        {"see C:\\\\info\\\\readme {\\info{\\title secret}}{\\pict 0102}{\\*\\x {y} z}now", "see C:\\info\\readme now"},
        {"a\\cf7\\f3 b", "ab"},
        {"1\\'-0\\u-99999999999?2", "1-02"},
        {"one\\cell two\\cell\\row three", "one<br>two<br>three"},
        {"a <b>typed \\i tag</b> <x> <!-- or", "a <b>typed <i>tag</b> &lt;x> &lt;!-- or</i>"},
        // The converter's own tags are no partners of typed ones.
        {"Press <b> \\b now </b\\b0 > or \\i </i> go", "Press &lt;b> <b>now &lt;/b</b>> or <i>&lt;/i> go</i>"},
        {"a.b/?q=\\'e9&section=2", "a.b/?q=&eacute;&amp;section=2"},
        // Stored as another program wrote it.
        {"{\\rtf1\\ansicpg1250 Za\\'bf}", "<font color=\"#990099\">Za&#380;</font>"},
        {"{\\rtf1{\\fonttbl{\\f0\\fcharset204 A;}}\\f0\\'c6}", "<font color=\"#990099\">&#1046;</font>"},
        {"{\\rtf1 m{\\deleted x}\\up6 2}", "<font color=\"#990099\">m<sup>2</sup></font>"},
    };
    for (const auto& [rtf, html] : cases) EXPECT_EQ(converted(rtf), wrapped(html)) << rtf;
}

TEST(RichTextHtml, LinksOfEveryAgeBecomeAnchors) {
    const auto anchor = [](const std::string& address, const std::string& caption) {
        return "<span style=\"\"><a target=\"external\" href=\"" + address + "\">" + caption + "</a></span>";
    };
    const std::string file = "../../included_files/";
    const std::string old = "\\v\\'10\\'16a.pdf\\'17\\protect\\v0 Plan\\protect0\\b0\\v\\'11\\v0";
    const std::pair<std::string, std::string> cases[] = {
        {"\\ul\\protect\\v0 Plan\\v\\'16a \"b\"\\'85.pdf\\cf0\\ulnone\\protect0\\v0  x",
         anchor(file + "a %22b%22%E2%80%A6.pdf", "Plan") + "<font color=\"#990099\"> x</font>"},
        {"\\protect Plan\\v\\'16#2 50%\\'e9 ?043F.pdf\\protect0", anchor(file + "%232 50%25%C3%A9 %D0%BF.pdf", "Plan")},
        {"see \\protect Plan\\'99\\v\\'16Z:\\\\srv\\\\a.pdf",
         "see " + anchor("file:///Z:/srv/a.pdf", "Plan<sup>TM</sup>")},
        {"\\protect Plan\\v\\'16S:\\\\R&D #1\\\\\\'e9?0416\\u1078?.pdf\\protect0",
         anchor("file:///S:/R%26D%20%231/%C3%A9%D0%96%D0%B6.pdf", "Plan")},
        {"\\protect Plan\\v\\'16a.pdf\\par more",
         anchor(file + "a.pdf", "Plan") + "<br><font color=\"#990099\">more</font>"},
        {"\\protect \\v\\'16a.pdf", "a.pdf"},
        {"\\protect Plan\\v\\'16http://a/?b<1&c>2", anchor("http://a/?b&lt;1&amp;c&gt;2", "Plan")},
        {"\\protect Plan\\v\\'16http://a/?q=\\u380?\\'f3\\'99", anchor("http://a/?q=%C5%BC%C3%B3%E2%84%A2", "Plan")},
        {"\\protect Plan\\v\\'16www.a.org/b", anchor("http://www.a.org/b", "Plan")},
        {"\\protect Plan\\v\\'16www.plan.pdf", anchor(file + "www.plan.pdf", "Plan")},
        {"\\protect no target\\protect0", "no target"},
        {old + "  and " + old,
         anchor(file + "a.pdf", "Plan") + "<font color=\"#990099\"> and " + anchor(file + "a.pdf", "Plan") + "</font>"},
        {"\\v\\'10\\'16\\'17\\protect\\v0 Plan\\protect0\\v\\'11\\v0", "Plan [Lost Link] "},
        {"\\v\\'10\\'16a.pdf\\'17\\v\\'11\\v0", anchor(file + "a.pdf", "Damage Link ~ Recovered URL")},
        {"only \\'17 a mark", "only  a mark"},
    };
    for (const auto& [rtf, html] : cases) EXPECT_EQ(converted(rtf), wrapped(html)) << rtf;
}

TEST(RichTextHtml, OnlyALinkToAFileOfThisMachineHasItsPath) {
    TemporaryPlaces places;
    files::createFolders("C:\\Forms").orThrow();
    files::write("C:\\Forms\\here.doc", "").orThrow();
    EXPECT_THAT(converted("\\protect Form\\v\\'16C:\\\\Forms\\\\here.doc\\protect0"),
                testing::HasSubstr("\"file://" + places.machine("home/Forms/here.doc\"")));
    for (const std::string& root : files::drives()) {
        const std::string rtf =
            "\\protect Form\\v\\'16" + text::replaceAll(root, "\\", "\\\\") + "Forms\\\\form.doc\\protect0";
        EXPECT_THAT(converted(rtf), testing::HasSubstr("\"file:///" + root.substr(0, 2) + "/Forms/form.doc\""));
    }
}

// Lets the machine run out of memory once, when more than this is asked for.
static std::size_t mostMemory = SIZE_MAX;

[[gnu::noinline]] void* operator new(std::size_t size) {
    void* const memory = size > mostMemory ? nullptr : std::malloc(size);
    if (!memory) {
        mostMemory = SIZE_MAX;
        throw std::bad_alloc();
    }
    return memory;
}
[[gnu::noinline]] void operator delete(void* memory) noexcept {
    std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

TEST(RichTextHtml, AFailureLeavesThePlainText) {
    std::string rtf = "{\\rtf1\\pard ";
    for (int i = 0; i < 1000; ++i) rtf += "\\b a < b\\b0\\par\r\n";
    rtf += "end}";
    ScriptedQuestions user;
    user.expect("Form: modPage\rRoutine: gWriteHTML_DoRTFtoHTML\rError 7");
    mostMemory = 10000;
    const std::string html = modPage::gWriteHTML_DoRTFtoHTML(rtf, kDefault);
    EXPECT_TRUE(html.starts_with("a &lt; b<br>a &lt; b<br>") && html.ends_with("<br>end")) << html;
}
