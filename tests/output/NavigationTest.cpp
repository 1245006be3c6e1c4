#include "output/Navigation.h"

#include <gtest/gtest.h>

#include "output/QuestionScripts.h"

namespace {

const PublishSettings kEditor;
const PublishSettings kCourse{.FullCourse = true};
const PublishSettings kPackage{.FullCourse = true, .PublishType = PUBLISH_SINGLE_SCO};
const PublishSettings kSections{.FullCourse = true, .PublishType = PUBLISH_MULTI_SCO};
const PublishSettings kOracle{.FullCourse = true, .PublishType = PUBLISH_SINGLE_SCO, .LMSOutput = ORACLE_LMS};

constexpr NavButtonFlags kForward{.bHideForward = true};

}  // namespace

TEST(Navigation, OnlyACourseLocksItsButtons) {
    const std::pair<Integer, NavButtonFlags> cases[] = {
        {0, {}},
        {1, {false, false, true}},
        {2, {false, true, true}},
        {3, {true, true, true}},
        {4, {false, true, false}},
        {5, {}},
        {-1, {}},
    };
    for (const auto& [lockMode, flags] : cases) {
        EXPECT_EQ(modPage::gWriteHTML_CheckButtonsFull(kSections, lockMode), flags) << lockMode;
        EXPECT_EQ(modPage::gWriteHTML_CheckButtonsFull(kEditor, lockMode), NavButtonFlags()) << lockMode;
    }
    EXPECT_EQ(modPage::gWriteHTML_CheckButtons(kCourse, kTrue), kForward);
    EXPECT_EQ(modPage::gWriteHTML_CheckButtons(kCourse, kFalse), NavButtonFlags());
    EXPECT_EQ(modPage::gWriteHTML_CheckButtons(kEditor, kTrue), NavButtonFlags());
}

TEST(Navigation, APageTellsTheCourseThatItOpens) {
    constexpr auto classic = modPage::gWriteHTML_BodyOnLoadText;
    constexpr auto current = modPage_new::new_gWriteHTML_BodyOnLoadText;
    const std::string hide = "window.parent.butts_config(bHide_Menu,bHide_Back,bHide_Forward);";
    const struct {
        decltype(classic) design;
        PublishSettings settings;
        int page;
        std::string extra;
        NavButtonFlags flags;
        std::string script;
    } cases[] = {
        {classic, kCourse, 3, "go();", kForward, hide + "window.parent.SetThisPage(2,3);go();"},
        {classic, kPackage, 3, " ", {}, "window.parent.SetThisPage(2,3);"},
        {classic, kSections, 1, "", kForward,
         "window.parent.menuHide();window.parent.LoadUpTheLMS();window.parent.SetThisPage(1);"},
        {classic, kEditor, 3, "go();", kForward, "document.oncontextmenu=new Function('return false');go();"},
        {current, kCourse, 3, " go(); ", kForward, hide + "window.parent.SetThisPage(2,3);go();"},
        {current, kPackage, 3, "", {.bHideBack = true}, "window.parent.SetThisPage(2,3);"},
        {current, kSections, 3, "go();", kForward, hide + "window.parent.SetThisPage(1,3);go();"},
        {current,
         kSections,
         1,
         "go();",
         {},
         "window.parent.SetThisPage(1,1);go();window.parent.cnav.loadLowerPage(false);"},
        {current, kEditor, 1, "", {}, "document.oncontextmenu=new Function('return false');"},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(one.design(one.settings, 2, one.page, one.extra, one.flags), " onload=\"" + one.script + "\"");
    }
}

TEST(Navigation, APageHandsItsScoreInWhenItCloses) {
    const std::string score = "window.parent.course[0].set_score_individual(7,iQuiz);";
    const struct {
        PublishSettings settings;
        std::string extra;
        int question;
        std::string attribute;
    } cases[] = {
        {kCourse, " bye();", 7, " onunload=\"" + score + "window.parent.LeaveThisPage(2);bye();\""},
        {kCourse, "", 0, " onunload=\"window.parent.LeaveThisPage(2);\""},
        {kSections, "", 7, " onunload=\"" + score + "\""},
        {kOracle, "", 7, " onunload=\"" + score + "\""},
        {kEditor, "", 7, ""},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(modPage::gWriteHTML_BodyOnUnLoadText(one.settings, 2, one.extra, one.question), one.attribute);
    }
}

TEST(QuestionScripts, DeclareWhatThePageScriptsRead) {
    Lines lines;
    modPage_new::gWriteHTML_WriteOutQuizText(lines, {.bHideBack = true}, 12);
    EXPECT_EQ(lines.last(), "var bHide_Menu=false,bHide_Back=true,bHide_Forward=false,iPage=12;");

    const std::pair<std::string, std::string> answers[] = {
        {"1,3", "49 44 51"}, {" a", "32 97"}, {"\xE9", "233"}, {"", ""}, {"  ", ""}};
    for (const auto& [answer, encoded] : answers) EXPECT_EQ(modPage_new::new_encode_answer(answer), encoded);
}
