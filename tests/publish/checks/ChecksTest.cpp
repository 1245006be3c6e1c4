// What is said about a project before it is published: the gate, the quiz checks, the diagnostic, accessibility.
#include <gmock/gmock.h>

#include "document/PageLists.h"
#include "platform/Text.h"
#include "publish/checks/Accessibility.h"
#include "publish/checks/Examination.h"
#include "publish/checks/Gate.h"
#include "publish/checks/ScoringChoice.h"
#include "publish/checks/UnfinishedPages.h"
#include "tests/publish/Outline.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"

using namespace modPublish;
using questions::Answer;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

namespace {

Project changed(const std::string& letters) {
    Project project = outline(letters);
    project.bProjectChanged = true;
    return project;
}

// A red row ends in "!".
std::vector<std::string> shown(const std::vector<ExamRow>& rows) {
    std::vector<std::string> lines;
    for (const ExamRow& row : rows) lines.push_back(text::join(row.cells, "|") + (row.red ? "!" : ""));
    return lines;
}

struct QuizCase {
    const char* course;
    QuizTexts texts;  // with "\n" for CR LF
};

void expectTexts(QuizTexts (*check)(const Quiz&), const std::vector<QuizCase>& cases) {
    for (const auto& [course, wanted] : cases) {
        const QuizTexts texts = check(modAssessment::Publish_QuizExamine(outline(course)));
        for (const auto part : {&QuizTexts::summary, &QuizTexts::serious, &QuizTexts::other}) {
            EXPECT_EQ(texts.*part, text::replaceAll(wanted.*part, "\n", "\r\n")) << course;
        }
    }
}

}  // namespace

TEST(Gate, RefusesACourseWithoutPagesAndAsksNothingThen) {
    ScriptedQuestions user;
    user.expect("Warning|Project has no Pages.  Cannot Preview.");
    EXPECT_EQ(ecCanDoPublishPreview(changed(""), Mode::Preview), Gate::Refused);
    user.expect("Project has at least one Section with no Pages.  Cannot Publish.");
    EXPECT_EQ(ecCanDoPublishPreview(changed("|t||t"), Mode::Publish), Gate::Refused);
}

TEST(Gate, OffersToSaveOnlyBeforeThePublishOfAChangedProject) {
    ScriptedQuestions user;
    EXPECT_EQ(ecCanDoPublishPreview(changed("|t"), Mode::Preview), Gate::Open);
    EXPECT_EQ(ecCanDoPublishPreview(outline("|t"), Mode::Publish), Gate::Open);
    for (const auto& [answer, gate] :
         {std::pair(Answer::Yes, Gate::SaveFirst), {Answer::No, Gate::Open}, {Answer::Cancel, Gate::Refused}}) {
        user.expect("Save Changes|Do you want to save outstanding changes", answer);
        EXPECT_EQ(ecCanDoPublishPreview(changed("|t"), Mode::Publish), gate);
    }
}

TEST(QuizChecks, OfASingleSco) {
    expectTexts(
        modAssessment::Publish_QuizExplore_SCO_SINGLE,
        {{"|tq|t", {}},
         {"|t|QDqQR", {"Section 2: 3 Quiz Pages 1, 2, 4. Result Page 5.\n"}},
         {"|QQQRQ",
          {"Section 1: 4 Quiz Pages 1, 2, 3, 5. Result Page 4.\n",
           "Section 1: There are Assessment Questions after the Assessment Results.\n"}},
         {"|QQ|t",
          {"Section 1: 2 Quiz Pages 1, 2. No Quiz Results Page.\n", "",
           "There is no Quiz Results Page in this Project.\nSection 1: There is no Quiz Results Page.\n"
           "Section 1: There are only 2 Assessment Questions.\nAssessment is not the last section in this Project.\n"}},
         {"|QR|Q",
          {"Section 1: 1 Quiz Pages 1. Result Page 2.\nSection 2: 1 Quiz Pages 1. No Quiz Results Page.\n", "",
           "Assessment is spread over 2 sections in this Project.\n"
           "Section 2: There is no Quiz Results Page at the end of the Assessment.\n"
           "There are only 2 Assessment Questions.\n"}},
         {"|QQR|RQ",
          {"Section 1: 2 Quiz Pages 1, 2. Result Page 3.\nSection 2: 1 Quiz Pages 2. Result Page 1.\n",
           "There is more than one Quiz Results Page in this Project.\n"
           "Section 2: There are Assessment Questions after the Assessment Results Page.\n",
           "Assessment is spread over 2 sections in this Project.\n"}}});
}

TEST(QuizChecks, OfSeveralScos) {
    expectTexts(modAssessment::Publish_QuizExplore_SCO_MULTI,
                {{"|tq|t", {}},
                 {"|QQQRQR|ttR|t",
                  {"Section 1: 4 Quiz Pages 1, 2, 3, 5.  However, 2 Result Pages 4, 6.\n"
                   "Section 2: 0 Quiz Pages. Result Page 3.\n",
                   "Section 1: There is more than one Quiz Results Page in this Section.\n"
                   "Section 2: There are no Assessment Questions.\n"}},
                 {"|QQQ",
                  {"Section 1: 3 Quiz Pages 1, 2, 3. No Quiz Results Page.\n", "",
                   "There is no Quiz Results Page in this Project.\nSection 1: There is no Quiz Results Page.\n"
                   "Section 1: There is no Quiz Results Page in this Section.\n"}}});
}

TEST(Diagnostic, MarksSectionsThatAreOutOfProportion) {
    Project project = outline("|qqq|t|tttttttttttt|ttttt");
    for (MCQRecord& page : project.arrMCQ) page.Image.stFile = "a.png";
    const Examination exam = DoPublish_Examine(project);
    EXPECT_THAT(
        shown(exam.sections),
        ElementsAre("S1|3|2 mins & 30 secs|", "S2|1|0 mins & 50 secs|Low Page Count-Outlier!",
                    "S3|12|10 mins|High Outlier!", "S4|5|4 mins & 10 secs|", "PROJECT TOTAL|21|17 mins & 30 secs|"));
    EXPECT_EQ(exam.general,
              "Title: Course\r\n\r\nSummary: 4 Sections and 21 Pages (Average = 5.25 pages per section)\r\n"
              "Comment: See Sections highlighed in red above that may need some extra thought\r\n\r\n"
              "Project seems generally well balanced.");
    EXPECT_EQ(exam.imagePages, "3 Pages (14.29%)");
    EXPECT_EQ(exam.mediaPages, "<None>");
}

TEST(Diagnostic, CountsThePagesThatNameAPictureOrAMedium) {
    Project project = SampleCourse().project;
    project.arrSELECTLIST[1].Image.stFile = "a.png";
    // Records that name nothing.
    project.arrCLICKGRAPH.append();
    project.arrMOVIE.append();
    const Examination exam = DoPublish_Examine(project);
    EXPECT_THAT(exam.imagePages, testing::StartsWith("4 Pages"));
    EXPECT_THAT(exam.mediaPages, testing::StartsWith("3 Pages"));
}

TEST(Diagnostic, CountsThePictureOfEveryTemplateThatHasOne) {
    forEachTemplate([](auto lists) {
        Project project = outline("|");
        auto& page = (project.*lists.pages)[(project.*lists.pages).append()];
        if constexpr (requires { page.Image; }) {
            page.Image.stFile = "a.png";
        } else if constexpr (requires { page.recImage; }) {
            page.recImage.stFile = "a.png";
        } else {
            return;
        }
        EXPECT_EQ(DoPublish_Examine(project).imagePages, "1 Page") << "template " << lists.code;
    });
}

TEST(Diagnostic, LeavesAShortIntroductionAndSummaryOutOfTheAverage) {
    const Examination exam = DoPublish_Examine(outline("|tt|tttttt|ttttttt|t"));
    EXPECT_THAT(exam.general, HasSubstr("(Average = 6.50 pages per section)\r\n\r\nProject seems"));
    EXPECT_EQ(shown(exam.sections)[0], "S1|2|1 min & 40 secs|");
}

TEST(Diagnostic, CountsRunsWithinASection) {
    const Examination exam = DoPublish_Examine(outline("|qFqqD|qqRR"));
    EXPECT_THAT(shown(exam.templates), Contains("Multiple choice question with feedback|5|3"));
    EXPECT_THAT(shown(exam.groups), Contains("User Input|6|4"));
    for (const auto& rows : {exam.templates, exam.groups}) {
        EXPECT_THAT(shown(rows), Contains("Quiz Results|2 (MORE THAN ONE)|2 (MORE THAN ONE)!"));
    }
    EXPECT_THAT(exam.general, HasSubstr("2 Sections and 8 Pages"));
}

TEST(Diagnostic, TakesAnEmptyAndAHugeProject) {
    const Examination empty = DoPublish_Examine(outline(""));
    EXPECT_THAT(shown(empty.sections), ElementsAre("<Empty Project>"));
    EXPECT_THAT(shown(empty.groups), Not(Contains(HasSubstr("Quiz Results"))));
    EXPECT_THAT(empty.general, EndsWith("Suggestions: No Sections in this Project. No Pages in this Project."));
    EXPECT_EQ(shown(DoPublish_Examine(outline("|" + std::string(720, 't'))).sections)[0], "S1|720|600 mins|");
}

TEST(Accessibility, FindsAtMostOneIssueAPage) {
    Project project = outline("|qqqttRF");
    project.arrMCQ[1].Image = {"a.png", "  "};
    project.arrMCQ[2].Image = {"a.png", "A lake"};
    project.arrMCQ[3].Image = {"a.png", ""};
    project.arrMCQ[3].stAltContent = "{\\rtf1 {\\b fifteen} letters}";
    project.arrTEXT[1].stAltContent = "{\\rtf1 {\\b fourteen} signs}";
    QUIZRESULTSRecord& results = project.arrQUIZRESULTS[1];
    results.recImageFull = {};
    results.recImagePartial = results.recImageZero = {"a.png", ""};
    project.arrFLASH[1].stFlashFile = "a.swf";
    EXPECT_EQ(
        modDiagnostics::gCheckAccessibility(project),
        (AccessIssueList{
            {2, MISSING_IMAGE_TEXT}, {5, SHORT_ACCESSIBLE_TEXT}, {8, MEDIA_WITHOUT_TEXT}, {7, MISSING_IMAGE_TEXT}}));
}

// UnfinishedPages.cpp and Accessibility.cpp name the templates one by one.
TEST(Checks, LookAtThePagesOfEveryTemplateButThese) {
    const std::set<int> neverUnfinished{INTRO, TEXT, HOTTEXT, FLASH};
    const std::set<int> withoutAccessCheck{JUKEBOX, TIMELINE, FILLGAP};
    for (const PageType& type : pageTypes()) {
        SCOPED_TRACE(type.code);
        Project project;
        project.arrPageIndex = {{}, {.Kind = SECTION_ENTRY}, {.Kind = PAGE_ENTRY, .TemplateType = type.code}};
        type.add(project, 2);
        forEachList(project, [](auto& records) {
            for (auto& record : records) {
                if constexpr (requires { record.bCountsToScore; }) record.bCountsToScore = kTrue;
                if constexpr (requires { record.stAltContent; }) record.stAltContent = "too short";
            }
        });
        EXPECT_EQ(unfinishedPages(project, false).empty(), neverUnfinished.contains(type.code));
        EXPECT_EQ(modDiagnostics::gCheckAccessibility(project).empty(), withoutAccessCheck.contains(type.code));
    }
}

TEST(ScoringChoice, AsksAboutWhatDecidesEveryLearnersStatus) {
    using scoring::Doubt;
    const struct {
        ScoringSettings entry;
        std::vector<std::pair<const char*, Answer>> boxes;
        Doubt doubt;
    } cases[] = {
        {{DO_NOT_RECORD, PASSED_OR_FAILED, 0, 10}, {}, Doubt::None},
        {{DO_NOT_RECORD, PASSED_OR_FAILED, 6, 10}, {{"no passmark can be set", Answer::Ok}}, Doubt::Recording},
        {{RECORD_INCREASING, INCOMPLETE_OR_PASSED, 0, 10}, {{"No Pass/Fail", Answer::Yes}}, Doubt::None},
        {{RECORD_INCREASING, PASSED_OR_FAILED, 0, 10}, {{"No Pass/Fail", Answer::No}}, Doubt::PassMark},
        {{RECORD_INCREASING, PASSED_OR_FAILED, 10, 10}, {}, Doubt::None},
        {{RECORD_EACH_ATTEMPT, INCOMPLETE_OR_PASSED, 11, 10}, {{"right to get passed", Answer::No}}, Doubt::PassMark},
        {{RECORD_FIRST_ATTEMPT, INCOMPLETE_OR_COMPLETED, 1, 1},
         {{"always get completed status?", Answer::Yes}, {"LMS recording completed", Answer::No}},
         Doubt::Status}};
    for (const auto& row : cases) {
        ScriptedQuestions user;
        for (const auto& [text, answer] : row.boxes) user.expect(text, answer);
        EXPECT_EQ(scoring::enteredCorrectly(row.entry), row.doubt) << &row - cases;
    }
}
