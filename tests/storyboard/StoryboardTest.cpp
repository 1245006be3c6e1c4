// What the storyboard says of a course, and how it gets onto the disk.
#include "document/PageIndex.h"
#include "document/PageNumber.h"
#include "platform/rtf/RichText.h"
#include "tests/storyboard/Exported.h"
#include "tests/support/ClosedPath.h"
#include "tests/support/FullDisk.h"
#include "tests/support/MadeProject.h"

using testing::HasSubstr;

using Storyboard = Exported;

TEST_F(Storyboard, AnotherWordProcessorFindsEveryTextUnderItsHeading) {
    ASSERT_TRUE(write());
    expectWellFormed();
    // Each piece starts with a heading that the word processor knows as one.
    const std::vector<std::string> pieces = text::split(converted("fodt"), "<text:h ");
    ASSERT_EQ(std::ssize(pieces), project.arrPageIndex.count());
    std::vector<std::string> read;
    for (const std::string& piece : pieces) {
        std::string plain = text::join(between(text::replaceAll(piece, "</text:p>", "|"), ">", "<"), "");
        std::erase(plain, '\n');
        while (plain.find("  ") != std::string::npos) plain = text::replaceAll(plain, "  ", " ");
        read.push_back(text::replaceAll(text::replaceAll(plain, "| ", "|"), "&apos;", "'"));
    }

    for (const char* front : {"Safe at Work", "The safety team", "Safety.qx6", "in twenty minutes.", "help.txt"}) {
        EXPECT_THAT(read[0], HasSubstr(front));
    }
    for (int entry = 1; entry <= project.arrPageIndex.upperBound(); ++entry) {
        const PageEntry& own = project.arrPageIndex[entry];
        const bool isPage = own.Kind == PAGE_ENTRY;
        const std::string number = modMain::gDisplayPageSectionNumber(entry, project.arrPageIndex, ".");
        EXPECT_EQ(between(pieces[entry], "outline-level=\"", "\"").at(0), isPage ? "2" : "1");
        EXPECT_THAT(read[entry], testing::StartsWith(text::trim(number + " " + own.Title)));
        for (const std::string& typed : sample.typed[entry]) EXPECT_THAT(read[entry], HasSubstr(typed));
    }
    EXPECT_THAT(read[1], HasSubstr("Why safety matters"));

    const std::pair<TemplateCode, const char*> solutions[] = {
        {MCQ, "|Open the door and look|"},
        {MCQ, "|Raise the alarm (correct)|Feedback 2|Right: warn everybody.|"},
        {SELECTLIST, "|A helmet (correct)|Option: 2|A long scarf|Option: 3|Safety shoes (correct)|"},
        {DRAGDROP, "|Running on stairs|Correct Column|Column 2: Unsafe|"},
        {DRAGDROP, "|Wearing a helmet|Correct Column|Column 1: Safe|"},
        {SINGLECOL, "|Leave the building (correct position: 2)|Match Item|Then|"},
        {FILLGAP, "|Bend your [missing: knees], keep your [missing: back] straight"}};
    for (const auto& [code, solution] : solutions) EXPECT_THAT(read[sample.entryOf(code)], HasSubstr(solution));
}

TEST_F(Storyboard, RowsFollowThePanelAndItemsTheirDisplayOrder) {
    std::ranges::reverse(project.arrMCQItems);
    MCQRecord& page = project.arrMCQ[1];
    page.stFinalFeedback = asRichText(" \r\n");
    page.stAudio = "talk.mp3";
    page.stAltContent = asRichText("In words");
    page.stReserved = "Too easy?";
    page.bCountsToScore = kFalse;
    page.iLockMode = 1;
    std::swap(project.arrTIMELINEItems[1].dblPosition, project.arrTIMELINEItems[4].dblPosition);
    ASSERT_TRUE(write());
    EXPECT_EQ(rowsOf("3.1 Smoke in the store"), R"(Template|Multiple choice question with feedback
Question Stem|You see smoke coming from the store room. What do you do first?
Option 1|Open the door and look
Feedback 1|Fresh air feeds a fire.
Option 2|Raise the alarm (correct)
Feedback 2|Right: warn everybody.
Option 3|Fetch your things
Feedback 3|Things can be replaced.
Number of Attempts|2
Picture File|extinguisher.png
Text Alternative for image|An extinguisher
Image Effect|<None>
Navigation|Lock page forward
Assessment Question|No, does not count to the score
Audio File|talk.mp3
Alternative Accessibility text|In words
Review Notes|Too easy?
)");
    EXPECT_THAT(rowsOf("Our safety record"), HasSubstr("Event 1|Position 0\nTitle|2024\n"));
    EXPECT_THAT(rowsOf("Talks and films"), HasSubstr("Item 1|talk.mp3\nType|Podcast\nPicture 1|helmet.png\n"));
    EXPECT_THAT(rowsOf("From the notice board"), HasSubstr("|<iframe title="));
    EXPECT_THAT(rowsOf("The workshop"), HasSubstr("Image Effect|Fade In\n"));
}

TEST_F(Storyboard, OddValuesReadAsTheCourseTakesThem) {
    project.arrTEXTGRAPH[1].recImage.iEffect = 11;
    project.arrDRAGDROPItems[1].iColumn = 7;
    project.arrDRAGDROP[1].stFeedbackFinalIncorrect = asRichText("");
    RichText passage = RichText::fromText(u"__One__ and __two\nlines__, __open ");
    passage.paragraphs[0].runs.insert(passage.paragraphs[0].runs.begin(), richtext::link(u"See", u"a__b.txt"));
    project.arrFILLGAP[1].stGapText = passage.toRtf();
    ASSERT_TRUE(write());
    EXPECT_THAT(rowsOf("The workshop"), HasSubstr("Image Effect|<Unknown>\n"));
    EXPECT_THAT(rowsOf("Safe or not"), HasSubstr("Running on stairs\nCorrect Column|Column 1: Safe\n"));
    EXPECT_THAT(rowsOf("Safe or not"), HasSubstr("Number of Attempts|1\n"));
    EXPECT_THAT(rowsOf("Lifting a load"),
                HasSubstr("|See (a__b.txt)[missing: One] and [missing: twolines], __open \n"));
}

TEST_F(Storyboard, EveryPageHasItsHeading) {
    project.arrINTRO.clear();
    insertIndexGap(project, 1, 0);
    project.arrPageIndex[1] = {.Title = "Stray", .Kind = PAGE_ENTRY, .TemplateType = EMPTY};
    ASSERT_TRUE(write());
    EXPECT_EQ(rowsOf("Stray"), "Template|Empty page\n");
    EXPECT_EQ(rowsOf("1.1 Welcome"), "Template|Introduction and summary\n");
    EXPECT_EQ(rowsOf("2.4 An old animation"), "Template|Flash (older template)\nFlash File|signs.swf\n");
}

TEST_F(Storyboard, AnyValueInAnyFieldGivesASoundFile) {
    project = madeProject(7);
    ASSERT_TRUE(write());
    expectWellFormed();
}

TEST_F(Storyboard, AFailureKeepsTheOlderDocument) {
    files::write(kPath, "older").orThrow();
    const std::string before = inHome("ls -A");
    const auto expectRefusal = [&](const std::string& warning) {
        user.expect(warning);
        EXPECT_FALSE(write());
    };
    {
        const FullDisk full(2000);
        expectRefusal("Can not over-write Word document.");
    }
    {
        const ClosedPath readOnly(files::toMachine(kPath), 0444);
        expectRefusal("Can not over-write Word document.");
    }
    inHome("mv Sample/images/user Sample/mine && ln -s ../mine Sample/images/user");
    expectRefusal("is a link");
    project.arrPageIndex.remove(1, project.arrPageIndex.upperBound());
    expectRefusal("No sections found.");
    EXPECT_EQ(files::read(kPath), "older");
    EXPECT_EQ(inHome("ls -A"), before);
}

TEST_F(Storyboard, TheBarMovesToItsEnd) {
    struct Bar : Progress {
        void setMaximum(int steps) override { left = steps; }
        void step() override { --left; }
        int left = -1;
    } bar;
    ASSERT_TRUE(write(std::move(bar)));
    EXPECT_EQ(bar.left, 0);
}

TEST(StoryboardName, GoesByTheFilesOwnExtension) {
    for (const char* name : {"C:\\a.docx", "C:\\v1.2\\a.b.DOC", "C:\\a.DocX"})
        EXPECT_TRUE(modTools::isWordDocument(name)) << name;
    for (const char* name : {"C:\\v1.2\\mydoc", "C:\\notes.mydoc", "C:\\a.doc\\b", "C:\\a.docx.txt", "C:\\doc"}) {
        EXPECT_FALSE(modTools::isWordDocument(name)) << name;
    }
}
