#include "output/Lines.h"

#include <gmock/gmock.h>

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
