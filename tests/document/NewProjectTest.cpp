#include "document/NewProject.h"

#include <gtest/gtest.h>

#include "common/ProgramSettings.h"
#include "platform/files/Settings.h"
#include "tests/document/SmallCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class NewProject : public InPlaces {};

TEST_F(NewProject, StartsWithTheUsersDefaults) {
    const ProgramSettings former = program();
    program().giDesign = 4;
    program().gbSectionMove = false;
    ASSERT_TRUE(settings::write("DefaultText", "ALT_GLOSSARY", "Word list"));
    ASSERT_TRUE(settings::write("DefaultText", "COLOUR2", "255"));
    const Project project = newProject("Safety", 2);
    program() = former;

    EXPECT_EQ(project.arrPageIndex[0].Title, "Safety");
    EXPECT_EQ(titlesOf(project), "Section 1 Section 2");
    EXPECT_EQ(project.recProject.iDesign, 4);
    EXPECT_EQ(project.recProject.bSectionMove, kFalse);
    EXPECT_EQ(project.recProject.lngColour2, 255);
    EXPECT_EQ(project.recButtonTexts[ALT_GLOSSARY], "Word list");
}

TEST_F(NewProject, GetsItsMenuBesideWhatTheUserKeepsThere) {
    const ProjectFolders project = projectFolders("C:\\Course\\");
    ASSERT_TRUE(files::createFolders("C:\\Course\\images\\menu"));
    ASSERT_TRUE(files::write("C:\\Course\\images\\menu\\old.png", "old"));
    {
        ScriptedQuestions asked;
        asked.expect("Could not copy");
        EXPECT_FALSE(PopulateDefault_Menus(project, "C:\\Nowhere\\"));
    }

    ASSERT_TRUE(files::createFolders("C:\\Starter"));
    ASSERT_TRUE(files::write("C:\\Starter\\menu.ini", "new"));
    EXPECT_TRUE(PopulateDefault_Menus(project, "C:\\Starter\\"));
    EXPECT_TRUE(files::exists("C:\\Course\\images\\menu\\menu.ini"));
    EXPECT_TRUE(files::exists("C:\\Course\\images\\menu\\old.png"));
}
