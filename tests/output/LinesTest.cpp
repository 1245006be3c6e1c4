#include "output/Lines.h"

#include <gmock/gmock.h>

#include "tests/support/ScriptedQuestions.h"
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
    const std::string path = "C:\\page.htm";
    Lines lines;
    ASSERT_TRUE(modJS::DoFiles_FileWrite(lines, path));
    EXPECT_EQ(files::read(path), "");
    lines.addText("caf\xe9\n\n\x80 5");
    ASSERT_TRUE(modJS::DoFiles_FileWrite(lines, path));
    EXPECT_EQ(files::read(path), "caf\xe9\r\n\r\n\x80 5\r\n");
}

TEST_F(LinesFile, AMissingFolderIsReportedAndNotMade) {
    ScriptedQuestions user;
    user.expect("Form: modJS\rRoutine: DoFiles_FileWrite\rError 76");
    EXPECT_FALSE(modJS::DoFiles_FileWrite(Lines(), "C:\\none\\page.htm"));
    EXPECT_FALSE(files::folderExists("C:\\none"));
}
