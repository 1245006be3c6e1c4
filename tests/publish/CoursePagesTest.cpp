// What the pages and sheets around the course's own pages say: the index, the home pages, the glossary.
#include "platform/Machine.h"
#include "platform/Text.h"
#include "publish/current/IndexPage.h"
#include "publish/styles/StyleSheets.h"
#include "tests/publish/BuiltCourse.h"
#include "tests/support/Command.h"

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

namespace {

class CourseFiles : public BuiltCourse {
  protected:
    // Runs the scripts that stand in the page, and prints the value of an expression. `course` holds the arguments of
    // the manifest and of each section.
    std::string evaluated(const std::string& page, const std::string& expression) {
        files::write("C:\\run.js", R"(
            const page = require("fs").readFileSync(process.argv[2], "latin1");
            globalThis._manifest = globalThis._section = function (...values) { return values; };
            for (const [, script] of page.matchAll(/<script[^>]*>(.*?)<\/script/gis)) (0, eval)(script);
            process.stdout.write(String((0, eval)(")" +
                                       expression + "\")));")
            .orThrow();
        return text::fromUtf8(runCommand("node " + files::toMachine("C:\\run.js") + " " + onMachine(page).string()));
    }
    // Open sections, questions, right answers that pass, scoring code, released locks, moving on.
    std::string manifest(const std::string& page = "index.htm") {
        return evaluated(page, "[3, 4, 5, 9, 11, 13].map(i => course[0][i])");
    }
};

}  // namespace

TEST_F(CourseFiles, TheManifestOfAWebCourseCountsItsQuestions) {
    build();
    EXPECT_EQ(manifest(), "3,5,-1,0,1,true");
    EXPECT_EQ(evaluated("index.htm", "[course[0].length, typeof iRecordScore, load_list.length]"), "22,undefined,8");
    // Title, pages and whether bookmarks are off: by default in the section with the questions.
    EXPECT_EQ(evaluated("index.htm", "course.slice(1).map(s => [s[0], s[2], s[7]]).join(';')"),
              "Unit 1: Basics,7,0;Unit 2: Watch and listen,6,0;Unit 3: Quiz,6,1");

    project.arrMCQ[1].bCountsToScore = header.bSectionMove = kFalse;
    order.settings.SectionAccess = LAST_SECTION_PROTECTED;
    build();
    EXPECT_EQ(manifest(), "2,4,-1,0,1,false");
}

TEST_F(CourseFiles, NoBuildAsksForTheSettingsButton) {
    header.bAccess = kTrue;
    build();
    EXPECT_THAT(files::read(order.folders.Root + "index.htm"), Not(HasSubstr("stdsettings")));
    const CourseBuild course{project, order.settings, order.source, order.folders};
    EXPECT_THAT(modJS::contentOf(modPage_new::new_gWriteHTML_PAGE_INDEX(0, {}, course, order, true), "index.htm"),
                AllOf(HasSubstr(R"(tools.png" loading="lazy" alt="Accessibility")"), HasSubstr("_kq_ns_access=true")));
}

TEST_F(CourseFiles, TheScoringCodeTellsRecordingAndStatus) {
    order.settings.PublishType = PUBLISH_SINGLE_SCO;
    order.settings.SectionAccess = SECTIONS_IN_SEQUENCE;
    const std::pair<ScoringSettings, const char*> cases[]{
        {{RECORD_INCREASING, INCOMPLETE_OR_COMPLETED, 5}, "1,5,4,5,1,true"},
        {{RECORD_FIRST_ATTEMPT, INCOMPLETE_OR_PASSED, 1}, "1,5,0,7,1,true"},
        {{.RecordScore = RECORD_EACH_ATTEMPT, .PassMark = 3, .ReleaseLocking = false}, "1,5,2,3,0,true"},
        {{RECORD_INCREASING, INCOMPLETE_OR_COMPLETED, 0}, "1,5,-1,0,1,true"},
        {{DO_NOT_RECORD}, "1,5,-1,0,1,true"}};
    for (const auto& [scoring, expected] : cases) {
        order.garrScoringSingle = {scoring};
        build();
        EXPECT_EQ(manifest(), expected);
        EXPECT_EQ(evaluated("index.htm", "iRecordScore"), std::to_string(scoring.RecordScore));
    }
    EXPECT_THAT(read("index.htm"), AllOf(HasSubstr("SCOInit_Single();"), HasSubstr("SCOFinish_Single();")));
}

TEST_F(CourseFiles, ASectionOfAPackageHasItsOwnScoringAndQuestions) {
    order.settings.PublishType = PUBLISH_MULTI_SCO;
    order.garrScoringMulti = {{.RecordScore = RECORD_FIRST_ATTEMPT, .PassMark = 4, .QuestionCount = 5, .Section = 3}};
    build();
    EXPECT_EQ(manifest("sections/section_1/sco_1.htm"), "1,0,-1,0,1,true");
    EXPECT_EQ(manifest("sections/section_3/sco_3.htm"), "1,5,3,1,1,true");
    EXPECT_EQ(evaluated("sections/section_3/sco_3.htm", "[course.length, course[1][0], _indxORsco]"),
              "2,Unit 3: Quiz,false");
}

TEST_F(CourseFiles, NoTextEndsAScriptOrAnAttribute) {
    const std::string awkward = "a \"b\" \\ 'c' <script></script> caf\xE9";
    header.stFrontTitle = project.arrPageIndex[1].Title = awkward + "\r\nd";
    header.stFrontDescription = project.arrPageIndex[1].Description = asRichText("\"Quoted\" C:\\new\r\nline");
    project.recButtonTexts[ALT_PRINTPAGE] = "it's \"here\" <style -->";
    header.iGlossaryKind = 1;
    header.stGlossaryAddress = " http://example.com/\"a\" ";
    build();
    build();
    EXPECT_EQ(evaluated("index.htm", "course[0][0] + course[1][0]"), awkward + " d" + awkward + " d");
    for (const char* description : {"course[0][2]", "course[1][1]"}) {
        EXPECT_THAT(evaluated("index.htm", description), AllOf(HasSubstr("C:\\new"), HasSubstr("line")));
    }
    EXPECT_THAT(read("index.htm"), AllOf(HasSubstr(R"(alt="it's &quot;here&quot; &lt;style --&gt;")"),
                                         HasSubstr(R"(href="http://example.com/&quot;a&quot;")")));
    EXPECT_THAT(read("lower.htm"), HasSubstr("alt='it&#39;s &quot;here&quot; &lt;style --&gt;'"));
}

TEST_F(CourseFiles, TheMenusGetTitlesAsThePagesShowThem) {
    header.stFrontTitle = project.arrPageIndex[1].Title = "<i>If</i> a<b, use <table>";
    build();
    for (const char* title : {"course[0][0]", "course[1][0]"}) {
        EXPECT_EQ(evaluated("index.htm", title), "<i>If</i> a&lt;b, use &lt;table>");
    }
}

TEST_F(CourseFiles, AFrontPageWithoutATitleHasThatOfTheProject) {
    project.arrPageIndex[0].Title = "Fire safety";
    header.stFrontTitle = " ";
    build();
    EXPECT_THAT(read("index.htm"), HasSubstr("<title>Fire safety</title>"));
    EXPECT_THAT(read("sections/section_0/page_0.htm"),
                testing::ContainsRegex("<h1[^>]*>[ \r\n]*</h1>[ \r\n]*<h2[^>]*>[ \r\n]*Fire safety"));
}

TEST_F(CourseFiles, TheFooterShowsWhatWasAskedFor) {
    order.settings.PoweredBy = true;
    files::removeFile(order.source.ImagesSystem + "backp.png").orThrow();
    build();
    const std::vector<const char*> optional{"stdpwrdby", "stdprintlink", "stdglosslink", "stdhelplink", "course_close"};
    for (const char* part : optional) EXPECT_THAT(read("index.htm"), HasSubstr(part));
    EXPECT_THAT(read("index.htm"), testing::ContainsRegex(R"(class="trans"[^>]*src="images/system/back.png")"));
    EXPECT_THAT(read("index.htm"),
                testing::ContainsRegex(R"(class="roll_over trans"[^>]*src="images/system/backs.png")"));

    header.bShowPrint = kFalse;
    header.iGlossaryKind = 0;
    header.stHelpFile = " ";
    order.settings = {.PoweredBy = true};  // in the editor
    build();
    for (const char* part : optional) EXPECT_THAT(read("index.htm"), Not(HasSubstr(part)));
    EXPECT_EQ(evaluated("index.htm", "typeof movePage"), "function");
}

TEST_F(CourseFiles, PicturesForSharpScreensShowInTheSizeOfTheOthers) {
    const std::string& system = order.source.ImagesSystem;
    for (const char* replaced : {"exit.png", "help.png", "help_rollover.png"}) {
        files::copyFile(order.source.ImagesUser + "helmet.png", system + replaced, files::Existing::Replace).orThrow();
    }
    const std::string unmarked = text::replaceAll(files::read(system + "print.png"), "pHYs", "tEXt");
    files::write(system + "print.png", unmarked).orThrow();
    build();
    const auto hasWidth = [](const std::string& picture, int width) {
        return testing::ContainsRegex(Lines::line("system/", picture, "\"][^}]*[{]width:", width, "px"));
    };
    EXPECT_THAT(read("sizes.css"), AllOf(hasWidth("home.png", 33), hasWidth("home_rollover.png", 33)));
    EXPECT_THAT(read("sizes.css"), hasWidth("print.png", 76)) << "a program has dropped its resolution";
    EXPECT_THAT(read("sizes.css"), hasWidth("exit.png", 120)) << "exit_rollover.png would be wider";
    EXPECT_THAT(read("sizes.css"), Not(HasSubstr("system/help")));
}

TEST_F(CourseFiles, EveryHomePageTellsHowTheCourseWasMadeAndOpensTheLms) {
    machine::holdClock(std::tm{.tm_sec = 33, .tm_min = 7, .tm_hour = 14, .tm_mday = 5, .tm_mon = 2, .tm_year = 109});
    for (const Integer style : {1, 2, 3}) {
        header.iMenuStyle = style;
        order.settings = {
            .FullCourse = true, .PublishType = PUBLISH_SINGLE_SCO, .ScormVersion = 1, .LMSOutput = ORACLE_LMS};
        build();
        EXPECT_THAT(read("sections/section_0/page_0.htm"),
                    AllOf(HasSubstr("<!--\r\n* Configuration: SCO Course - ORACLE\r\n* SCORM Version: 1.2\r\n"
                                    "* LMS Errors: Supressed\r\n* Generated: 05-Mar-09, 14:07:33\r\n-->"),
                          HasSubstr("onload=\"window.parent.LoadUpTheLMS();window.parent.LoadMenuPage();"),
                          HasSubstr("disableMenu=false")));
        order.settings = {};
        build();
        EXPECT_THAT(read("sections/section_0/page_0.htm"),
                    AllOf(Not(HasSubstr("Generated")), Not(HasSubstr("SetThisPage")), HasSubstr("disableMenu=true")));
    }
    machine::holdClock({});
}

TEST_F(CourseFiles, TheGlossaryIsReadableWhateverItsWords) {
    project.arrGlossary = {{" Salt & Pepper ", "<b>Two</b>\r\nspices"}, {"R&D", "caf\xE9 \x80"}};
    build();
    const auto item = [&](const std::string& path) {
        return text::fromUtf8(
            runCommand("xmllint --xpath 'normalize-space(//item" + path + ")' " + onMachine("glossary.xml").string()));
    };
    EXPECT_EQ(item("[id=1]/title"), "Salt and Pepper\n");
    EXPECT_EQ(item("[id=1]/information"), "<b>Two</b> spices\n");
    EXPECT_EQ(item("[id=2]"), "2 R&D caf\xE9 \x80\n");
    EXPECT_THAT(read("glossary.xml.js"), testing::StartsWith("courseFile(\"glossary.xml\""));
}

TEST(StyleSheets, FollowTheProjectAndItsDesign) {
    ProjectHeader header{.CourseFont = {" Odd \"One\" ", 10}, .lngColour1 = 0xFF, .lngColour4 = 0xFF0000};
    std::map<std::string_view, std::string> sheets;
    for (const auto& [file, lines] : modAccessFiles::gHTML_STYLE_FILES(
             header, {"top.gif", "repeat.jpg", "bottom.gif", "", 900}, {90, 70}, {{"#123456", "sys_col_1"}})) {
        sheets[file] = modJS::contentOf(lines, file);
        EXPECT_EQ(std::ranges::count(sheets[file], '{'), std::ranges::count(sheets[file], '}')) << file;
    }
    EXPECT_EQ(sheets.size(), 11U);
    EXPECT_EQ(std::ranges::count(sheets["generic.css"], '\n'), 5);
    EXPECT_EQ(std::ranges::count(sheets["standard.css"], '\n'), 26);
    EXPECT_THAT(sheets["sizes.css"],
                AllOf(HasSubstr(R"(font-family:"Odd \"One\"")"), HasSubstr("color:#0000FF"), HasSubstr("width:899px"),
                      HasSubstr("width:849px"), HasSubstr("width:414px")));
    EXPECT_THAT(sheets["extra.css"], testing::ContainsRegex("repeat.jpg.*top.gif.*height:90px.*height:70px"));
    EXPECT_THAT(sheets["standard.css"], testing::ContainsRegex("ovstdfooter[^}]*bottom.gif.*repeat.jpg"));
    EXPECT_THAT(sheets["standard-colours.css"],
                AllOf(HasSubstr(".sys_col_1{ color:#123456;}"), HasSubstr(".titleWrapper h1{ color:#FF0000;}")));
    EXPECT_THAT(sheets["generic-redBlue.css"],
                HasSubstr("background:#0000FF;margin:0;padding:0;text-align:center;color:#FF0000"));
    EXPECT_EQ(modPage::gWriteHTML_PAGE_MODULE(header).count(), 106);
}

TEST(StyleSheets, GiveALearnerWhoLacksTheFontOneOfItsKind) {
    for (const auto& [font, kind] : {std::pair{"Verdana", "sans-serif"},
                                     {"MS Sans Serif", "sans-serif"},
                                     {"georgia", "serif"},
                                     {"Noto Serif Display", "serif"}}) {
        const ProjectHeader header{.CourseFont = {font}};
        const std::vector<StyleSheet> sheets = modAccessFiles::gHTML_STYLE_FILES(header, {}, {}, {});
        EXPECT_THAT(modJS::contentOf(sheets.back().lines, "sizes.css"),
                    HasSubstr(Lines::line("\"", font, "\", Aerial, ", kind, ";")));
        EXPECT_THAT(modJS::contentOf(modPage::gWriteHTML_PAGE_MODULE(header), "module.css"),
                    HasSubstr(Lines::line("\"", font, "\" , ", kind, ";")));
    }
}

TEST(StyleSheets, GiveLightLinksToDarkPagesOnly) {
    constexpr Long kBlack = 0, kWhite = 0xFFFFFF, kRed = 0xFF, kGrey = 0x999999, kOrange = 0x008CFF;
    const struct {
        Long title, text;
        bool areLight;
    } rows[] = {{kBlack, kBlack, false}, {kBlack, kGrey, false}, {kWhite, kGrey, true},
                {kWhite, kWhite, true},  {kRed, kWhite, true},   {kRed, kOrange, true}};
    for (const auto& [title, text, areLight] : rows) {
        const auto sheets = modAccessFiles::gHTML_STYLE_FILES({.lngColour2 = title, .lngColour3 = text}, {}, {}, {});
        const auto colours = std::ranges::find(sheets, "standard-colours.css", &StyleSheet::file);
        const std::string sheet = modJS::contentOf(colours->lines, colours->file);
        EXPECT_EQ(sheet.find("--link:") != std::string::npos, areLight) << title << ' ' << text;
    }
}

TEST(StyleSheets, OfTheAccessibleVersionKeepFrameAndLinksVisibleOnTheirGround) {
    for (const auto& [file, lines] : modAccessFiles::gHTML_STYLE_GENERIC()) {
        const std::string sheet = modJS::contentOf(lines, file);
        const bool onBlack = file == "generic-invert.css" || file == "generic-yellowBlack.css";
        EXPECT_THAT(sheet, HasSubstr(onBlack ? "    border: 1px solid #E0E0E0;" : "    border: 1px solid black;"));
        EXPECT_EQ(sheet.find(".listDiv a") != std::string::npos, file == "generic-redBlue.css");
    }
}
