#include "editor/tree/TreeCommands.h"

#include <gtest/gtest.h>

#include "editor/project/SectionFolders.h"
#include "tests/document/SmallCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using questions::Answer;

class TreeCommands : public InPlaces {
  protected:
    TreeCommands() {
        open.project = smallCourse("S1 P1 P2 S2");
        open.WorkFolder = publishFolders("T:\\work");
        EXPECT_TRUE(files::createFolders(open.WorkFolder.Sections));
        SetupSectionFolders(open.WorkFolder, open.project);
    }
    ~TreeCommands() override { garrClip = {}; }
    OpenProject& at(int entry) {
        open.selected = entry;
        return open;
    }
    int sectionFolders() const {
        return static_cast<int>(files::list(open.WorkFolder.Sections, "*", files::Listed::Everything).size());
    }

    ScriptedQuestions user;
    OpenProject open;
    Progress progress;
};

}  // namespace

TEST_F(TreeCommands, DeletingAsksAndNamesWhatGoes) {
    user.expect(
            "Delete Section|You are about to Delete the following section: S1\r\n\r\n"
            "This will affect the following pages:\r\n\r\nPage1: P1\r\nPage2: P2\r\n\r\nAre you sure",
            Answer::No)
        .expect("Delete Page|This will Delete Page: P1\r\n\r\nDo you want to continue?", Answer::No);
    Menus_PageSection_Delete(at(1));
    Menus_PageSection_Delete(at(2));
    EXPECT_EQ(titlesOf(open.project), "S1 P1 P2 S2");
    EXPECT_FALSE(open.project.bProjectChanged);
    for (const questions::Box& box : user.asked()) EXPECT_TRUE(box.noIsDefault) << box.title;

    user.expect("Delete Page", Answer::Yes).expect("Delete Section", Answer::Yes);
    Menus_PageSection_Delete(at(3));
    EXPECT_EQ(open.selected, 2);
    Menus_PageSection_Delete(at(1));
    EXPECT_EQ(titlesOf(open.project), "S2");
    EXPECT_EQ(open.selected, 0);
    Menus_PageSection_Delete(open);
    EXPECT_EQ(titlesOf(open.project), "S2");
}

TEST_F(TreeCommands, TheWorkingFolderFollowsTheSections) {
    EXPECT_EQ(sectionFolders(), 3);
    Menus_Section_Add(at(4), Place::After);
    EXPECT_EQ(sectionFolders(), 4);
    user.expect("Cut Section", Answer::Yes);
    Menus_PageSection_Cut(at(1));
    EXPECT_EQ(sectionFolders(), 3);
    Menus_PageSection_Paste(at(0), Place::After, progress);
    EXPECT_EQ(sectionFolders(), 4);
    EXPECT_EQ(titlesOf(open.project), "S1 P1 P2 S2 New Section");
}

TEST_F(TreeCommands, ARefusedCutLeavesWhatWasCutBefore) {
    user.expect("Cut Page", Answer::Yes).expect("Cut Page", Answer::No);
    Menus_PageSection_Cut(at(2));
    Menus_PageSection_Cut(at(2));
    Menus_PageSection_Paste(at(2), Place::After, progress);
    EXPECT_EQ(titlesOf(open.project), "S1 P2 P1 S2");
}

TEST_F(TreeCommands, GoOnWhenTheWorkingFolderIsLost) {
    ASSERT_TRUE(files::removeFolder("T:\\work"));
    Menus_Section_Add(at(1), Place::Before);
    EXPECT_EQ(sectionFolders(), 1) << "it was made again";

    ASSERT_TRUE(files::removeFolder("T:\\work"));
    ASSERT_TRUE(files::write("T:\\work", "in its place"));
    user.expect("This project cannot be previewed");
    Menus_Section_Add(at(1), Place::Before);
    Menus_Section_Add(at(1), Place::Before);
    EXPECT_EQ(titlesOf(open.project), "New Section New Section New Section S1 P1 P2 S2");
}

TEST_F(TreeCommands, SectionsOpenAndClose) {
    const auto shown = [&](SectionsDisplay display) {
        ExpandSections(open.project, display);
        std::string states;
        for (const PageEntry& entry : open.project.arrPageIndex) states += entry.Expanded ? '+' : '-';
        return states;
    };
    EXPECT_EQ(shown(SectionsDisplay::OpenAll), "++--+");
    open.project.arrPageIndex[1].Expanded = kFalse;
    EXPECT_EQ(shown(SectionsDisplay::Swap), "++---");
    EXPECT_EQ(shown(SectionsDisplay::CloseAll), "+----");
}

TEST_F(TreeCommands, TheTitleOfAProjectWithoutSectionsIsKept) {
    open.project = smallCourse("");
    renameSelected(at(0), "Safety at work");
    EXPECT_EQ(open.project.arrPageIndex[0].Title, "Safety at work");
    EXPECT_TRUE(open.project.bProjectChanged);
}
