// What is their own in the pages that a learner explores or writes in.
#include "tests/pagetypes/WrittenPages.h"

using testing::AllOf;
using testing::ContainsRegex;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

TEST_F(WrittenPages, AStatementIsKeptOnlyUnderANumber) {
    for (const Design design : {Design::Current, Design::Accessible, Design::Classic}) {
        project.arrOPEN_IN[1].iStatement = 7;
        EXPECT_THAT(pageOf(OPEN_IN, design),
                    AllOf(HasSubstr("\"statement7\""), ContainsRegex(R"(on[Ll]oad="[^"]*;init\(\);)"),
                          ContainsRegex(R"(on[Uu]nload="[^"]*;save\(\);)")));
        project.arrOPEN_IN[1].iStatement = 0;
        EXPECT_THAT(pageOf(OPEN_IN, design), Not(ContainsRegex(R"((init|save)\(\))")));
    }
}

TEST_F(WrittenPages, ThePrintableVersionCanBeLeftOut) {
    for (const Design design : {Design::Current, Design::Classic}) {
        for (const Integer shown : {kTrue, kFalse}) {
            project.arrOPEN_IN[1].bShowPrint = shown;
            EXPECT_EQ(pageOf(OPEN_IN, design).find("Printable") != std::string::npos, shown == kTrue);
        }
    }
}

TEST_F(WrittenPages, AStatementTakesThePlaceOfTheModelText) {
    OPENFEEDRecord& record = project.arrOPENFEED[1];
    record.iStatement1 = 3;
    record.iBackground1 = 0;
    for (const Design design : {Design::Current, Design::Accessible}) {
        EXPECT_THAT(captured(pageOf(OPENFEED, design), R"((writeInput\(.,.\)|statement.Text|Slips))"),
                    ElementsAre("writeInput(3,1)", "statement3Text", "statement1Text"));
    }
    EXPECT_THAT(captured(pageOf(OPENFEED), "background-color:([^\"]*)"), ElementsAre("inherit", "#F4A8F7"));
}

TEST_F(WrittenPages, ADarkColumnHasLightLetters) {
    project.arrOPENFEED[1].lngColour1 = modColour::rgb(0x1B, 0x27, 0x33);
    project.arrOPENFEED[1].lngColour2 = modColour::rgb(0xFF, 0, 0);
    EXPECT_THAT(captured(pageOf(OPENFEED), "(#1B2733;--ink:#FFF|#FF0000\")"),
                ElementsAre("#1B2733;--ink:#FFF", "#FF0000\""));
}

TEST_F(WrittenPages, FeedbackOnStatementsCanOpenASectionThatStandsAlone) {
    settings.PublishType = PUBLISH_MULTI_SCO;
    project.arrPageIndex[sample.entryOf(OPENFEED) - 1].Kind = SECTION_ENTRY;
    EXPECT_THAT(pageOf(OPENFEED), HasSubstr("balanceDivs();window.parent."));
}

TEST_F(WrittenPages, HotTextNumbersTheItemsThatAreComplete) {
    project.arrHOTTEXTItems[1].iOrder = 9;
    project.arrHOTTEXTItems[2].stTitle = "No text";
    project.arrHOTTEXTItems[2].stText = asRichText("");
    project.arrHOTTEXTItems[3].stTitle = " ";
    for (const Integer style : {0, 1, 2}) {
        project.arrHOTTEXT[1].iPageStyle = style;
        const std::string page = pageOf(HOTTEXT);
        EXPECT_THAT(captured(page, R"(Title (.: </span>[\w ]*))"), ElementsAre("1: </span>Noise", "2: </span>Slips"));
        EXPECT_THAT(page, HasSubstr(Lines::line("htext_type=", style)));
        EXPECT_EQ(captured(page, R"((accordion\.css|id="myaccordion"|accordion-min\.js))").size(),
                  style == 2 ? 3u : 0u);
        EXPECT_EQ(unbalanced(page), "");
    }
    EXPECT_THAT(captured(pageOf(HOTTEXT, Design::Classic), R"((showText\(.|id="displayText.))"),
                ElementsAre("showText(1", "showText(2", "id=\"displayText1", "id=\"displayText2"));
}

TEST_F(WrittenPages, AnAreaCallsItsTextByTwiceItsNumber) {
    project.arrCLICKGRAPHItems[1].stArea = "no shape";
    for (const Design design : {Design::Current, Design::Classic}) {
        const std::string page = pageOf(CLICKGRAPH, design);
        EXPECT_THAT(captured(page, R"((?:shape="|coords="|showText\()([\w,]+))"),
                    ElementsAre("circle", "200,100,34", "2", "poly", "320,120,370,210,270,210", "4"));
        EXPECT_THAT(captured(page, R"((name="displayText.|exit|first-aid|yellow tri))"),
                    ElementsAre("name=\"displayText2", "first-aid", "name=\"displayText4", "yellow tri"));
    }
}

TEST_F(WrittenPages, AClickableGraphicIsLaidOutByItsStyle) {
    const std::vector<std::string> expected[] = {{"left_part", "usemap", "right_part", "desc_panel"},
                                                 {"right_part", "usemap", "left_part", "desc_panel"},
                                                 {"usemap", "id=\"overlay"}};
    for (const Integer style : {0, 1, 2}) {
        project.arrCLICKGRAPH[1].iPageStyle = style;
        const std::string page = pageOf(CLICKGRAPH);
        EXPECT_EQ(captured(page, R"((\w+_part|usemap|desc_panel|id="overlay))"), expected[style]);
        EXPECT_EQ(unbalanced(page), "");
    }
    project.arrCLICKGRAPH[1].recImage.stFile = "gone.png";
    EXPECT_THAT(pageOf(CLICKGRAPH),
                AllOf(HasSubstr("[No image specified]"), Not(HasSubstr("<map")), HasSubstr("Image Area 3")));
}
