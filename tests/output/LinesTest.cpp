#include "output/Lines.h"

#include <gmock/gmock.h>

#include "tests/support/TemporaryPlaces.h"

using testing::ElementsAre;

TEST(Lines, ALineIsMadeOfTextsAndNumbers) {
    const std::string name = "a.png";
    Lines lines;
    lines.add("<td width=\"", 761 / 2.0 - 67, "\" height=\"", Integer{320}, "\">", name);
    lines.add();
    lines.addText("var a;\n\nvar b;\n");
    EXPECT_THAT(lines, ElementsAre("<td width=\"313.5\" height=\"320\">a.png", "", "var a;", "", "var b;"));
}

TEST(Lines, AnEmptyLastLineIsReusedOnlyOnDemand) {
    Lines lines;
    modWrite::gArray_AddLine(lines, "first");
    modWrite::gArray_AddLine(lines, "");
    modWrite::gArray_AddLine(lines, "second");
    lines.add();
    lines.add("third");
    EXPECT_THAT(lines, ElementsAre("first", "second", "", "third"));
}

class LinesFile : public InPlaces {};

TEST_F(LinesFile, HoldsEveryLineAsBytes) {
    const std::string path = "C:\\page.txt";
    Lines lines;
    ASSERT_TRUE(modJS::DoFiles_FileWrite(lines, path));
    EXPECT_EQ(files::read(path), "");
    lines.addText("caf\xe9\n\n\x80 5");
    ASSERT_TRUE(modJS::DoFiles_FileWrite(lines, path));
    EXPECT_EQ(files::read(path), "caf\xe9\r\n\r\n\x80 5\r\n");
}

TEST_F(LinesFile, AMissingFolderIsReportedAndNotMade) {
    EXPECT_EQ(modJS::DoFiles_FileWrite(Lines(), "C:\\none\\page.htm").error, errors::kPathNotFound);
    EXPECT_FALSE(files::folderExists("C:\\none"));
}

TEST(Holes, AreFilledOnceAndNeedAValue) {
    const Lines rows = filledLines("a\nb"), none;
    const Lines lines = filledLines("\n<@tag@ w=@w@> me@home @media\n  @rows@\n@none@\nend",
                                    {{"tag", "@w@"}, {"w", 25}, {"rows", rows}, {"none", none}});
    EXPECT_EQ(std::vector(lines.begin(), lines.end()),
              (std::vector<std::string>{"<@w@ w=25> me@home @media", "a", "b", "end"}));
    EXPECT_THROW(filledLines("@text@"), RuntimeError);
}

TEST(FileContent, SpellsOtherCharactersAsItsLanguageDoes) {
    const auto content = [](const char* line, const char* name) { return modJS::contentOf(filledLines(line), name); };
    EXPECT_EQ(content("\x80<SCRIPT>'<p>\xE9'</script><style>\xE9</style><p>\xE9", "a.htm"),
              "&#8364;<SCRIPT>'<p>\\u00E9'</script><style>\\E9 </style><p>&#233;\r\n");
    EXPECT_EQ(content("\xE9", "a.js"), "\\u00E9\r\n");
    EXPECT_EQ(content("\xE9", "a.xml"), "\xC3\xA9\r\n");
}
