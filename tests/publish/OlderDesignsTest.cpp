// What the builders of the classic design and of the accessible version do otherwise than that of the current one.
// Their courses at work: tests/course/frameset.test.mjs and accessible.test.mjs.
#include "tests/support/OlderDesigns.h"

#include "document/PageIndex.h"
#include "output/Lines.h"
#include "tests/publish/Rebuild.h"

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

class OlderDesigns : public Rebuild {
  protected:
    std::string builtIn(Design wanted, const std::string& file) {
        design = wanted;
        build();
        return read(file);
    }
    const std::string kHome = "sections/section_0/page_0.htm";
};

}  // namespace

TEST_F(OlderDesigns, APageWithoutAWriterIsNamedAndKeepsItsNumber) {
    design = Design::Accessible;
    for (int round = 1; round <= 2; ++round) {
        const BuildResult result = tryBuild();
        EXPECT_TRUE(result);
        EXPECT_THAT(result.warnings, ElementsAre(HasSubstr("Page 2.5 \"Talks and films\""), HasSubstr("Page 2.6 "),
                                                 HasSubstr("Page 3.5 \"Lifting a load\"")));
    }
    EXPECT_FALSE(has("sections/section_3/page_5.htm"));
    EXPECT_THAT(read("sections/section_3/page_6.htm"), HasSubstr("Your result"));

    design = Design::Classic;
    EXPECT_THAT(tryBuild().warnings, Contains(HasSubstr("Page 3.6 \"Your result\"")));
    EXPECT_FALSE(has("sections/section_3/page_6.htm")) << "that of the other design is left over";
}

TEST_F(OlderDesigns, ClassicQuestionsAreNumberedAmongThoseThatItAsks) {
    copyEntry(project, sample.entryOf(DRAGDROP), "");
    pasteClipboard(project, sample.entryOf(MCQ), Place::Before);
    garrClip = {};
    EXPECT_THAT(builtIn(Design::Classic, "sections/section_3/page_3.htm"), HasSubstr("iPage=2;"));
    EXPECT_THAT(read("index.htm"), HasSubstr("var iQuizTotal=6;"));
}

TEST_F(OlderDesigns, TheAccessibleBuildLeavesTheNextCurrentOneAsItWouldBe) {
    build();
    project.arrTEXT[1].stText1 = asRichText("Edited since");
    MarkChanged(project, sample.entryOf(TEXT));
    header.bRewriteGlossary = header.bRewriteStyleSheet = true;
    const ProjectHeader before = header;
    BuildOrder second = order;
    second.folders = publishFolders("T:\\Accessible");
    const auto accessiblePage = [&] {
        EXPECT_TRUE(modPage::Publish_CreatePreview2(project, second, silent));
        return files::read(second.folders.Sections + "section_1\\page_2.htm");
    };
    EXPECT_THAT(accessiblePage(), HasSubstr("Edited since"));
    EXPECT_TRUE(header == before);
    EXPECT_THAT(touchedByBuild(), ElementsAre("sections/section_1/page_2.htm"));
    expectSameAsNew();

    // Nor does a current build, which takes the mark away, hide an edit from it.
    project.arrTEXT[1].stText1 = asRichText("Edited again");
    MarkChanged(project, sample.entryOf(TEXT));
    build();
    EXPECT_THAT(accessiblePage(), HasSubstr("Edited again"));
}

TEST_F(OlderDesigns, EachScoHasItsOwnScoringAndOnlyAClassicOneAPassMark) {
    order.settings.PublishType = PUBLISH_MULTI_SCO;
    order.garrScoringMulti = {{.RecordScore = RECORD_FIRST_ATTEMPT, .PassMark = 2, .QuestionCount = 1, .Section = 2}};
    const auto scoring = [](int recording, int questions) {
        return HasSubstr(Lines::line("var iRecordScore=", recording, ";\r\nvar iQuizTotal=", questions, ";"));
    };
    EXPECT_THAT(builtIn(Design::Classic, "sections/section_1/sco_1.htm"), scoring(3, 5));
    EXPECT_THAT(read("sections/section_2/sco_2.htm"), scoring(1, 1));
    EXPECT_THAT(read("sections/section_3/sco_3.htm"), AllOf(scoring(3, 5), HasSubstr("var iFirstQuestion=1;")));
    EXPECT_THAT(read("imsmanifest.xml"), HasSubstr("masteryscore>100<"));
    EXPECT_THAT(builtIn(Design::Accessible, "imsmanifest.xml"), Not(HasSubstr("masteryscore")));
}

TEST_F(OlderDesigns, ASectionWithoutPagesDoesNotShiftTheOthersAwayFromTheirFolders) {
    addSection(project, 0, Place::Before);
    project.arrPageIndex[1].Title = " ";
    EXPECT_THAT(builtIn(Design::Classic, "index.htm"),
                AllOf(HasSubstr(R"(znPagesTitle[1]="Section 1";)"), HasSubstr("znPagesTot[1]=0;"),
                      HasSubstr(R"(znPagesTitle[2]="Unit 1: Basics";)")));
    EXPECT_THAT(read("sections/section_2/page_1.htm"), HasSubstr("Welcome"));
}

TEST_F(OlderDesigns, ADesignWithoutATopPictureIs800Wide) {
    files::removeFile(order.source.ImagesSystem + "backgroundtop.gif").orThrow();
    for (const Integer style : {1, 2}) {
        header.iMenuStyle = style;
        EXPECT_THAT(builtIn(Design::Classic, kHome), HasSubstr(R"(<table width="700")"));
    }
    EXPECT_THAT(read("sections/section_1/page_1.htm"), HasSubstr(R"(width="743")"));
}

TEST_F(OlderDesigns, TheEditorsMenuFollowsARenamedSection) {
    order.settings = {};
    builtIn(Design::Classic, kHome);
    project.arrPageIndex[1].Title = "First steps";
    MarkChanged(project, 1);
    EXPECT_THAT(builtIn(Design::Classic, kHome), HasSubstr("First steps"));
}

TEST_F(OlderDesigns, TheHomePageTellsHowTheCourseWasMade) {
    order.settings = {.FullCourse = true,
                      .PublishType = PUBLISH_SINGLE_SCO,
                      .ScormVersion = 1,
                      .LMSOutput = ORACLE_LMS,
                      .SectionAccess = LAST_SECTION_PROTECTED,
                      .BookmarkPages = true};
    EXPECT_THAT(builtIn(Design::Classic, kHome),
                HasSubstr("<!--\r\n* Configuration: SCO Course - ORACLE\r\n* SCORM Version: 1.2\r\n"
                          "* LMS Errors: Supressed\r\n* Sections: Final Section Protected\r\n* Bookmark: Live\r\n"));
    EXPECT_THAT(read("index.htm"), AllOf(HasSubstr("var znComplete=2; //3 Non"), Not(HasSubstr("znPagesDuration"))));
    EXPECT_THAT(builtIn(Design::Accessible, kHome),
                HasSubstr("<!--\r\nConfiguration: Single SCO Project - ORACLE\r\nSCORM Version: 1.2\r\n"));
    order.settings.FullCourse = false;
    EXPECT_THAT(builtIn(Design::Accessible, kHome), HasSubstr("<!--\r\n-->"));
}

TEST_F(OlderDesigns, TheAccessibleGlossaryHasARowWhereverTheInitialChanges) {
    project.arrGlossary = {{" Banana", "a < b"}, {"Apple", "Tom & Jerry"}, {"avocado", "<b>green</b>"}};
    const std::string page = builtIn(Design::Accessible, "glossaryAccess.htm");
    std::vector<std::string> cells;
    for (const std::string& rest : text::split(page, R"(<td align="center">)")) {
        cells.push_back(rest.substr(0, rest.find("</td>")));
    }
    EXPECT_THAT(cells, ElementsAre(HasSubstr("Meaning"), " B ", "Banana", "a &lt; b", " A ", "Apple", "Tom and Jerry",
                                   "avocado", "<b>green</b>"));
}
