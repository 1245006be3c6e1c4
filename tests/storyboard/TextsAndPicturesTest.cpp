// How rich texts and pictures stand in the storyboard's document.
#include "tests/storyboard/Exported.h"
#include "tests/support/ClosedPath.h"
#include "tests/support/RichTexts.h"

using std::string_literals::operator""s;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

class StoryboardTexts : public Exported {
  protected:
    std::string markupFor(const std::vector<richtext::Paragraph>& paragraphs) {
        project.arrINTRO[1].stText = RichText{paragraphs}.toRtf();
        EXPECT_TRUE(write());
        return markupOf("Welcome");
    }
};

class StoryboardPictures : public Exported {
  protected:
    void show(const std::string& name, const std::string& content) {
        if (!content.empty()) files::write(folders.ImagesUser + name, content).orThrow();
        project.arrTEXTGRAPH[1].recImage.stFile = name;
        EXPECT_TRUE(write());
    }
    // In pixels.
    std::pair<int, int> size() const {
        const std::vector<std::string> numbers =
            text::split(between(markupOf("The workshop"), "<wp:extent", "/>").at(0), "\"");
        return {std::lround(std::stod(numbers[1]) / 9525), std::lround(std::stod(numbers[3]) / 9525)};
    }
};

std::string twoBytes(int number) {
    return {static_cast<char>(number & 0xFF), static_cast<char>(number >> 8)};
}

std::string gif(int width, int height) {
    return "GIF89a" + twoBytes(width) + twoBytes(height) + "\0\0\0\0;"s;
}

}  // namespace

TEST_F(StoryboardTexts, KeepTheirFormats) {
    using richtext::Script;
    const std::pair<richtext::Format, const char*> cases[] = {
        {{.bold = true, .italic = true, .underline = true, .strike = true},
         R"(<w:b/><w:i/><w:strike/><w:u w:val="single"/>)"},
        {{.script = Script::kSuper}, R"(<w:vertAlign w:val="superscript"/>)"},
        {{.font = "Symbol", .size = 60, .script = Script::kSub}, R"(<w:vertAlign w:val="subscript"/>)"},
        {{.colour = 0x0080FF}, R"(<w:color w:val="FF8000"/>)"},
        {{.colour = 0xFFFFFF}, R"(<w:color w:val="000000"/>)"},
        {{.colour = 0x00FFFF}, R"(<w:color w:val="000000"/>)"}};
    for (const auto& [format, expected] : cases) {
        EXPECT_THAT(between(markupFor({{{{u"text", format}}}}), "<w:rPr>", "</w:rPr>"), ElementsAre(expected));
    }
    EXPECT_THAT(markupFor({{{{u"text"}}, richtext::Alignment::kRight, true}}),
                HasSubstr(R"(</w:numPr><w:jc w:val="right"/>)"));
}

TEST_F(StoryboardTexts, OnlyWebAndMailLinksCanBeClicked) {
    richtext::Paragraph links;
    for (const char16_t* target : {u"HTTPS://a.example/?a=1&b=\"\u00E9 \"", u"mailto:a@b.example",
                                   u"file:///etc/passwd", u"\\\\server\\a.exe", u"httpd.txt"}) {
        links.runs.push_back(richtext::link(u"Open", target));
    }
    EXPECT_EQ(between(markupFor({links}), "<w:hyperlink", ">").size(), 2U);
    EXPECT_THAT(rowsOf("Welcome"), HasSubstr("Open (mailto:a@b.example)Open (file:///etc/passwd)"));
    EXPECT_THAT(between(part("word/_rels/document.xml.rels"), "hyperlink\" Target=\"", "\""),
                ElementsAre("HTTPS://a.example/?a=1&amp;b=%22%C3%A9%20%22", "mailto:a@b.example"));
}

TEST_F(StoryboardTexts, LinkedFilesHaveTheNamesThatTheUserKnows) {
    files::write("C:\\?043F.doc", "").orThrow();
    richtext::Paragraph links;
    for (const char16_t* target : {u"?043F.txt", u"C:\\?043F.doc", u"C:\\Forms\\other machine's.doc"}) {
        links.runs.push_back(richtext::link(u"Open", target));
    }
    markupFor({links});
    EXPECT_THAT(rowsOf("Welcome"), HasSubstr("Open (\u043F.txt)Open (" + places.machine("home/\u043F.doc") +
                                             ")Open (C:\\Forms\\other machine's.doc)"));
}

TEST_F(StoryboardTexts, AnyTextReachesTheReader) {
    project.arrPageIndex[2].Title = "R&D <\"\xE9\"> \x80\x01\x81!";
    project.arrINTRO[1].stText = R"({\rtf1 \u1046?\u-10179?\u-8704?\tab half\u-10179?, none\u-1?\u1?.})";
    const richtext::Row wide{{0, 20'000, 40'000}};
    project.arrTEXT[1].stText1 =
        RichText{{{.runs = {{u"left"}}, .cell = 1, .row = wide}, {.runs = {{u"right"}}, .cell = 2}}}.toRtf();
    project.arrTEXT[1].stText2 = R"({\rtf1 broken\trowd\cellx-9\intbl off\cell{{\b\u)";
    richtext::Draw draw(3);
    for (int count = 0; count < 30; ++count) {
        project.arrHOTTEXTItems.append({.iOwner = 1, .iOrder = 9, .stText = draw.richText().toRtf()});
    }
    ASSERT_TRUE(write());
    expectWellFormed();
    EXPECT_THAT(part(), Not(HasSubstr("</w:tbl></w:tc>"))) << "a cell must end in a paragraph";
    const std::vector<std::string> widths = between(markupOf("Rights and duties"), "<w:gridCol w:w=\"", "\"");
    EXPECT_LT(std::stoi(widths.at(2)) + std::stoi(widths.at(3)), std::stoi(widths.at(1))) << "a table fits its cell";

    const std::string read = converted("txt", ":Text (encoded):UTF8");
    for (const char* text :
         {"R&D <\"\u00E9\"> \u20AC!", "\u0416\U0001F600\thalf\uFFFD, none", "left", "right", "broken", "Your result"}) {
        EXPECT_THAT(read, HasSubstr(text));
    }
}

TEST_F(StoryboardPictures, ShrinkInProportionAndNeverGrow) {
    const std::string topDown =
        "BM\x40\0\0\0\0\0\0\0\x36\0\0\0\x28\0\0\0\x02\0\0\0\xFF\xFF\xFF\xFF\x01\0\x18"s + std::string(35, '\0');
    const std::pair<std::string, std::pair<int, int>> cases[] = {
        {gif(40, 30), {40, 30}}, {gif(4000, 1000), {440, 110}}, {gif(1000, 4000), {121, 486}}, {topDown, {2, 1}}};
    for (const auto& [content, expected] : cases) {
        show("any.png", content);
        EXPECT_EQ(size(), expected);
    }
}

TEST_F(StoryboardPictures, ATurnedPhotographIsTurnedBackOnce) {
    const std::string mark = "\xFF\xE1\0\x1C"s + "Exif\0\0II*\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0\x06\0"s;
    const std::string frame = "\xFF\xC0\0\x08\x08\x03\xE8\x07\xD0\x03\xFF\xDA\0\x02\xFF\xD9"s;  // 2000 by 1000
    show("photo.jpg", "\xFF\xD8" + mark + frame);
    EXPECT_THAT(markupOf("The workshop"), HasSubstr(R"(rot="5400000" flipH="0")"));
    EXPECT_EQ(size(), std::pair(486, 243)) << "half a sheet high when it stands";
    EXPECT_EQ(inHome("unzip -p Board.docx '*.jpeg'"), "\xFF\xD8" + frame);
}

TEST_F(StoryboardPictures, AFileIsStoredOnce) {
    show("HELMET.png", "");
    EXPECT_GT(between(part(), "<a:blip ", ">").size(), 3U);
    EXPECT_EQ(inHome("unzip -Z1 Board.docx | grep -c media/"), "3\n");
}

TEST_F(StoryboardPictures, OneThatCannotBeShownStandsByItsName) {
    const std::string png = files::read(folders.ImagesUser + "helmet.png");
    files::write("C:\\secret.png", png).orThrow();
    files::write(folders.ImagesUser + "closed.png", png).orThrow();
    const ClosedPath closed(files::toMachine(folders.ImagesUser + "closed.png"), 0);
    inHome("ln -s ../../../secret.png Sample/images/user/link.png");
    const std::pair<std::string, std::string> cases[] = {{"gone.png", ""},
                                                         {"closed.png", ""},
                                                         {"..\\..\\..\\secret.png", ""},
                                                         {"link.png", ""},
                                                         {"signs.swf", ""},
                                                         {"cut.png", png.substr(0, 200)},
                                                         {"flat.gif", gif(0, 5)},
                                                         {"text.bmp", "BM is where this text starts, and it goes on."}};
    for (const auto& [name, content] : cases) {
        show(name, content);
        EXPECT_THAT(rowsOf("The workshop"), HasSubstr("|" + name + " (not shown)\n"));
        EXPECT_THAT(markupOf("The workshop"), Not(HasSubstr("<w:drawing>")));
    }
}
