#include "document/Repair.h"

#include <gtest/gtest.h>

#include <functional>

#include "document/PageIndex.h"
#include "tests/document/SmallCourse.h"

namespace {

// Three multiple-choice pages of six answers each, on the entries 2, 3 and 5; a section stands at 4.
Project questions() {
    Project project = smallCourse("S1 P1 P2 S2 P3");
    for (int i = 1; i <= 3; ++i) project.arrMCQ[i].stText = "question " + std::to_string(i);
    for (auto& answer : project.arrMCQItems) answer.stText = "question " + std::to_string(answer.iOwner);
    return project;
}

void expectAnswersAtTheirQuestions(const Project& project) {
    for (const auto& answer : project.arrMCQItems) EXPECT_EQ(answer.stText, project.arrMCQ[answer.iOwner].stText);
}

}  // namespace

TEST(Repair, RemovesRecordsThatLostTheirLink) {
    struct {
        const char* fault;
        std::function<void(Project&)> damage;
        int pages, answers;
    } const cases[] = {
        {"two records for one page", [](Project& p) { p.arrMCQ[2].iPageIndex = 2; }, 2, 12},
        {"a record of a section", [](Project& p) { p.arrMCQ[1].iPageIndex = 4; }, 2, 12},
        {"a record of the root", [](Project& p) { p.arrMCQ[1].iPageIndex = 0; }, 2, 12},
        {"a record behind the last page", [](Project& p) { p.arrMCQ[3].iPageIndex = 6; }, 2, 12},
        {"a page of another template", [](Project& p) { p.arrPageIndex[2].TemplateType = TEXT; }, 2, 12},
        {"two records in a row", [](Project& p) { p.arrMCQ[1].iPageIndex = p.arrMCQ[2].iPageIndex = 9; }, 1, 6},
        {"an answer of no question", [](Project& p) { p.arrMCQItems[7].iOwner = 4; }, 3, 17},
        {"two answers of one number", [](Project& p) { p.arrMCQItems[2].iOrder = 1; }, 3, 17},
    };
    for (const auto& [fault, damage, pages, answers] : cases) {
        SCOPED_TRACE(fault);
        Project project = questions();
        damage(project);
        EXPECT_TRUE(RepairArraysAfterLoad(project));
        EXPECT_EQ(project.arrMCQ.count(), pages);
        EXPECT_EQ(project.arrMCQItems.count(), answers);
        expectAnswersAtTheirQuestions(project);
        EXPECT_FALSE(RepairArraysAfterLoad(project)) << "something is left to repair";
    }
}

TEST(Repair, LeavesASoundProjectAlone) {
    Project project = questions();
    const Project before = project;
    EXPECT_FALSE(RepairArraysAfterLoad(project));
    EXPECT_EQ(project, before);
}

TEST(Repair, RefusesLinksThatNoProjectCanHold) {
    const std::function<void(Project&)> damages[] = {
        [](Project& p) { p.arrMCQ[2].iPageIndex = -1; },
        [](Project& p) { p.arrMCQItems[2].iOwner = -1; },
        [](Project& p) { p.arrMCQItems[2].iOrder = 13; },
        [](Project& p) { p.arrMCQItems[2].iOrder = -32768; },
    };
    for (const auto& damage : damages) {
        Project project = questions();
        damage(project);
        EXPECT_THROW(RepairArraysAfterLoad(project), RuntimeError);
    }
}

TEST(Repair, ChecksTheItemsOfTheNewerTemplatesToo) {
    Project project = smallCourse("S1 P1 P2", JUKEBOX);
    for (const Integer owner : {1, 0, 7, 2}) project.arrJUKEBOXItems.append({.iOwner = owner, .iOrder = 1});
    for (const Integer item : {1, 2, 4, 5}) project.arrJUKEBOXPictures.append({.iOwner = item, .iOrder = 1});
    project.arrJUKEBOXPictures[3].stCaption = "of the second page";
    EXPECT_TRUE(RepairArraysAfterLoad(project));
    ASSERT_EQ(project.arrJUKEBOXItems.count(), 2);
    ASSERT_EQ(project.arrJUKEBOXPictures.count(), 2);
    EXPECT_EQ(project.arrJUKEBOXPictures[2].iOwner, 2);
    EXPECT_EQ(project.arrJUKEBOXPictures[2].stCaption, "of the second page");

    project.arrJUKEBOX[1].iPageIndex = -5;
    EXPECT_TRUE(RepairArraysAfterLoad(project));
    ASSERT_EQ(project.arrJUKEBOXPictures.count(), 1);
    EXPECT_EQ(project.arrJUKEBOXPictures[1].stCaption, "of the second page");
}

TEST(Repair, ClosesTheGapsInPlaylists) {
    Project project = smallCourse("S1 P1", JUKEBOX);
    for (const Integer order : {5, 1, 3, 3}) {
        project.arrJUKEBOXItems.append({.iOwner = 1, .iOrder = order, .stPath = std::to_string(order)});
    }
    EXPECT_TRUE(RepairArraysAfterLoad(project));
    std::vector<Integer> orders;
    for (const JUKEBOXItemRecord& item : project.arrJUKEBOXItems) orders.push_back(item.iOrder);
    EXPECT_EQ(orders, (std::vector<Integer>{4, 1, 2, 3}));
    EXPECT_FALSE(RepairArraysAfterLoad(project));
}

TEST(Repair, GivesEveryPageASectionAndEveryEntryAKind) {
    Project project = smallCourse("P1 S1 P2");
    EXPECT_TRUE(RepairArraysAfterLoad(project));
    EXPECT_EQ(titlesOf(project), "New Section P1 S1 P2");
    EXPECT_EQ(findInMain(project, 2), 1);

    project.arrPageIndex[3].Kind = 7;
    project.arrPageIndex[4].Kind = ROOT_ENTRY;
    EXPECT_TRUE(RepairArraysAfterLoad(project));
    EXPECT_EQ(project.arrPageIndex[3].Kind, SECTION_ENTRY);
    EXPECT_EQ(project.arrPageIndex[4].Kind, PAGE_ENTRY);
}
