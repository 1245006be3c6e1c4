#include "document/Scoring.h"

#include <gtest/gtest.h>

#include <functional>
#include <map>

#include "document/PageLists.h"
#include "document/pages/PageItems.h"
#include "platform/rtf/RichText.h"
#include "tests/support/SampleCourse.h"

namespace {

// The mark of a question of each scored template after a change.
std::map<TemplateCode, std::string> marksAfter(const std::function<void(Project&)>& change) {
    SampleCourse sample;
    change(sample.project);
    std::map<TemplateCode, std::string> marks;
    forEachTemplate([&](auto lists) {
        if constexpr (requires { RecordIn<lists.pages>().bCountsToScore; }) {
            marks[lists.code] = questionMark(sample.project, sample.entryOf(lists.code));
        }
    });
    return marks;
}

TEST(QuestionMark, ChangesWithTheQuestionAndItsRightAnswersAlone) {
    const std::map<TemplateCode, std::string> before = marksAfter([](Project&) {});
    EXPECT_EQ(marksAfter([](Project& project) {
                  project.arrMCQ[1].stFinalFeedback = asRichText("Another response.");
                  RichText bold = RichText::fromRtf(project.arrMCQ[1].stText);
                  bold.changeFormat(0, 3, [](richtext::Format& format) { format.bold = true; });
                  project.arrMCQ[1].stText = bold.toRtf();
                  project.arrSELECTLIST[1].iLockMode = 1;
                  project.arrSELECTLISTItems[1].stText += " ";
                  std::swap(project.arrSELECTLISTItems[1].iOrder, project.arrSELECTLISTItems[4].iOrder);
                  items::remove(project.arrSINGLECOLItems, 1, 2);  // a blank one
              }),
              before);
    const std::map<TemplateCode, std::string> after = marksAfter([](Project& project) {
        std::swap(project.arrMCQItems[1].bCorrect, project.arrMCQItems[3].bCorrect);
        project.arrSELECTLIST[1].stText = asRichText("What do you leave at home?");
        project.arrDRAGDROPItems[1].iColumn = 1;
        project.arrSINGLECOLItems[1].stTarget = "Last";
        project.arrFILLGAP[1].stGapText = asRichText("Bend your __elbows__.");
    });
    for (const auto& [code, mark] : before)
        EXPECT_NE(after.at(code), mark) << "a corrected question of template " << code << " would keep its points";
}

// The mark of a page that asks "True or false?".
std::string markOf(const std::string& title, TemplateCode code = MCQ) {
    Project project;
    project.arrPageIndex = {{}, {.Title = title, .Kind = PAGE_ENTRY, .TemplateType = code}};
    project.arrMCQ = {{.iPageIndex = 1, .stText = "True or false?"}};
    project.arrSELECTLIST = {{.iPageIndex = 1, .stText = "True or false?"}};
    return questionMark(project, 1);
}

TEST(QuestionMark, TakesInTheTitleButNotTheNumberOfAQuestion) {
    for (const auto& [title, other] : {std::pair("Question 3 of 9", "Question 12 of 13"),
                                       {"3/9", "4/10"},
                                       {"3.", "4. "},
                                       {"3. Le th\xE8me", "4. Le th\xE8me"}}) {
        EXPECT_EQ(markOf(title), markOf(other)) << title;
    }
    for (const auto& [title, other] : {std::pair("5 + 5 = 10", "5 + 5 = 11"),
                                       {"1/2 + 1/4 = 3/4", "1/2 + 1/3 = 5/6"},
                                       {"7", "8"},
                                       {"120/80", "118/76"},
                                       {"24.12.", "25.12."},
                                       {"Year 1918", "Year 1945"},
                                       {"Everyday is one word", "Every day is one word"}}) {
        EXPECT_NE(markOf(title), markOf(other)) << title;
    }
}

TEST(QuestionMark, ChangesWhenAChoiceBecomesAList) {
    EXPECT_NE(markOf("Fire"), markOf("Fire", SELECTLIST));
}

}  // namespace
