// What is a question template's own: above all its right answer. The sample's questions have a blank item in between.
#include <set>

#include "output/QuestionScripts.h"
#include "tests/pagetypes/WrittenPages.h"

using modPage_new::new_encode_answer;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// The items of a single column page as it shows them, and as its answer puts them on the targets.
struct Order {
    explicit Order(const std::string& page) : shown(captured(page, R"(class="dragger"[^>]*>\n(.*)</div>)")) {
        for (const std::string& place : text::split(captured(page, "aString=\"(.*)\"").at(0), "_")) {
            solved.push_back(shown.at(std::stoi(place) - 1));
        }
    }
    std::vector<std::string> shown, solved;
};

}  // namespace

TEST_F(WrittenPages, TheRightChoiceGoesByItsPlaceOnThePage) {
    EXPECT_THAT(pageOf(MCQ), HasSubstr(R"(<label for="option2" >Raise the alarm)"));
    EXPECT_THAT(pageOf(MCQ), HasSubstr("page_ans= \"" + new_encode_answer("2") + "\""));
    EXPECT_THAT(pageOf(MCQ, Design::Classic), HasSubstr(R"(aString="2")"));
    EXPECT_THAT(pageOf(MCQ, Design::Accessible), HasSubstr("Answer 2 - Raise the alarm"));

    EXPECT_THAT(pageOf(SELECTLIST), HasSubstr(R"(<label for="option3" >Safety shoes)"));
    EXPECT_THAT(pageOf(SELECTLIST), HasSubstr("page_ans= \"" + new_encode_answer("1,3") + "\""));
    EXPECT_THAT(pageOf(SELECTLIST, Design::Classic), HasSubstr(R"(aString="1_3")"));
    EXPECT_THAT(captured(pageOf(SELECTLIST, Design::Accessible), "Answer (. - .*)<br>"),
                ElementsAre("1 - A helmet", "3 - Safety shoes"));
}

TEST_F(WrittenPages, AnAccessibleMultipleChoiceTellsTheFeedbackOfItsRightAnswerAlone) {
    EXPECT_THAT(captured(pageOf(MCQ, Design::Accessible), "(Correct response|Fresh air|warn everybody|be replaced)"),
                ElementsAre("Correct response", "warn everybody"));
}

TEST_F(WrittenPages, EveryQuestionHidesTheButtonsOfItsLockAndReportsItsNumber) {
    project.arrSELECTLIST[1].iLockMode = project.arrDRAGDROP[1].iLockMode = 3;
    project.arrSINGLECOL[1].iLockMode = project.arrFILLGAP[1].iLockMode = 3;
    int number = 1;
    for (const TemplateCode code : {SELECTLIST, DRAGDROP, SINGLECOL, FILLGAP}) {
        ++number;
        EXPECT_THAT(pageOf(code), AllOf(HasSubstr("butts_config("), HasSubstr("bHide_Menu=true"),
                                        HasSubstr(Lines::line("iPage=", number, ";")),
                                        HasSubstr(Lines::line("(", number, ",iQuiz)"))));
    }
}

TEST_F(WrittenPages, EveryColumnGetsItsItemsAndTheFirstThoseOfADeletedOne) {
    auto& columns = project.arrDRAGDROP[1].arrColumns;
    columns[0].stName = "Renamed";
    columns.append({.stName = "Third"});
    project.arrDRAGDROPItems[1].iColumn = 3;
    project.arrDRAGDROPItems[4].iColumn = 7;
    items::insert(project.arrDRAGDROPItems, {.iColumn = 3, .Image = {"helmet.png"}}, 1, 5);

    const std::string page = pageOf(DRAGDROP);
    EXPECT_THAT(captured(page, R"re(decodeAnswer\("(.*)"\))re"),
                ElementsAre(new_encode_answer("2,3"), "", new_encode_answer("1,4")));
    EXPECT_THAT(page, AllOf(HasSubstr(R"(id="list3">Blocking an exit)"), HasSubstr(R"(id="list4"><img)"),
                            HasSubstr("bucket-third-height")));
    EXPECT_THAT(captured(pageOf(DRAGDROP, Design::Accessible), R"((?:underline">|\n +)(\w[\w ]*)<)"),
                ElementsAre("Renamed", "Wearing a helmet", "Blocking an exit", "Unsafe", "Third", "Running on stairs"));
}

// The script of the page allows a second attempt when it finds a final feedback.
TEST_F(WrittenPages, AnEmptiedFinalFeedbackLeavesOneAttemptAtTheBoards) {
    project.arrDRAGDROP[1].stFeedbackFinalIncorrect = asRichText(" \r\n");
    EXPECT_THAT(pageOf(DRAGDROP), HasSubstr("finalincorrect:''"));
}

TEST_F(WrittenPages, TheShuffleIsAlwaysTheSameAndNeverTheSolution) {
    std::set<std::string> firstItems;
    for (int i = 0; i < 30; ++i) {
        const std::string last = project.arrSINGLECOLItems[4].stText = Lines::line("Step ", i);
        const std::string page = pageOf(SINGLECOL);
        const Order order(page);
        EXPECT_THAT(order.solved, ElementsAre("Stop your machine", "Leave the building", last));
        EXPECT_NE(order.shown, order.solved);
        EXPECT_EQ(pageOf(SINGLECOL), page);
        firstItems.insert(order.shown[0].substr(0, 4));
    }
    EXPECT_EQ(firstItems.size(), 3u);

    for (auto& item : project.arrSINGLECOLItems) item.stText = "Alike";
    EXPECT_THAT(Order(pageOf(SINGLECOL)).solved, testing::SizeIs(4));
}

TEST_F(WrittenPages, ASingleColumnIsAMatchOnlyWithTargetTexts) {
    EXPECT_THAT(pageOf(SINGLECOL), AllOf(HasSubstr("hideElement()"), HasSubstr("showElement()")));
    EXPECT_THAT(captured(pageOf(SINGLECOL, Design::Accessible), R"((\w+)<span.*match to.*> (?:\w+))"),
                ElementsAre("First", "Then", "Last"));
    for (auto& item : project.arrSINGLECOLItems) item.stTarget = " ";
    EXPECT_THAT(pageOf(SINGLECOL), AllOf(Not(HasSubstr("Element()")), HasSubstr(R"(MatchBack = "transparent")")));
    EXPECT_THAT(pageOf(SINGLECOL, Design::Accessible),
                AllOf(HasSubstr("Possible Answers"), Not(HasSubstr("match to"))));
}

TEST_F(WrittenPages, GapsAreCutOutOfThePassage) {
    const struct {
        std::string typed, words, passage;
    } cases[] = {
        {"a __b__ c_d __it's__", "'b','it\\'s'", "a [] c_d []"},
        {"no gap", "", "no gap"},
        {"a ____ ___b___", "'','_b'", "a [] []_"},
        {"__a__ and __the rest", "'a'", "[] and __the rest"},
        {"<b>__a</b>b__ c", "'ab'", "[] c"},
        {"a __b\r\nc__ d", "'b c'", "a []<br> d"},
        {"<a href=x__y>__a__</a>", "'a'", "<a href=x__y>[]</a>"},
    };
    for (const auto& [typed, words, passage] : cases) {
        project.arrFILLGAP[1].stGapText = asRichText(typed);
        const std::string page = pageOf(FILLGAP), bare = std::regex_replace(page, std::regex("</?span[^>]*>"), "");
        EXPECT_THAT(text::replaceAll(bare, R"(<div class="fig"></div>)", "[]"),
                    AllOf(HasSubstr("wordList:[" + words + "],"), HasSubstr(" " + passage + "\n")));
        EXPECT_EQ(unbalanced(page), "") << typed;
    }
}

TEST_F(WrittenPages, MissingWordsGiveASecondAttemptWithBothWrongFeedbacks) {
    FILLGAPRecord& record = project.arrFILLGAP[1];
    EXPECT_THAT(pageOf(FILLGAP), AllOf(HasSubstr("rwAns='" + new_encode_answer("0,1")), HasSubstr("attempts:2,"),
                                       Not(HasSubstr("inputType"))));
    record.stFeedbackFinalIncorrect = asRichText("");
    record.iInputType = 1;
    EXPECT_THAT(pageOf(FILLGAP), AllOf(HasSubstr("attempts:1,"), HasSubstr("inputType:'select'"),
                                       testing::ContainsRegex("finalincorrect:[^\n]*Have another go")));
}

TEST_F(WrittenPages, ResultsPlaceTextAndPictureByTheirOrientation) {
    const std::vector<std::string> expected[] = {{"img_right", "helmet", "Well done"},
                                                 {"img_left", "helmet", "Well done"},
                                                 {"helmet", "Well done"},
                                                 {"Well done", "helmet"}};
    project.arrQUIZRESULTS[1].recImageFull.stAlt = "";
    for (Integer orientation = 0; orientation < 4; ++orientation) {
        project.arrQUIZRESULTS[1].iOrientation = orientation;
        EXPECT_EQ(captured(pageOf(QUIZRESULTS), "(img_left|img_right|helmet|Well done)"), expected[orientation]);
    }
}

TEST_F(WrittenPages, ResultsHaveATextAndAnEffectForEachScore) {
    QUIZRESULTSRecord& record = project.arrQUIZRESULTS[1];
    record.stTextZero = asRichText("");
    record.recImageFull.iEffect = 5;
    EXPECT_THAT(captured(pageOf(QUIZRESULTS), R"((A good start|Well done|ifx_\w+\(.))"),
                ElementsAre("ifx_all(b", "A good start", "Well done", "ifx_all('", "A good start"));

    EXPECT_THAT(pageOf(QUIZRESULTS), Not(HasSubstr("prevChooser")));
    settings.FullCourse = false;
    EXPECT_THAT(pageOf(QUIZRESULTS), HasSubstr("prevChooser"));
}
