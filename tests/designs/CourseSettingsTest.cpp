#include "designs/CourseSettings.h"

#include <gtest/gtest.h>

TEST(CourseSettings, KeepEditedButtonTextsUntilOtherButtonsAreChosen) {
    Project project;
    project.arrPageIndex.append();
    project.recButtonTexts[ALT_GOBACKTOPREVIOUSSECT] = project.recButtonTexts[TEMP_MOVIE] = "Ours";
    DesignChoices choices = designChoicesOf(project.recProject);
    choices.iBookmarking = 0;
    storeDesign(project, choices, {.bBackChanges = true});
    EXPECT_EQ(project.recButtonTexts[ALT_GOBACKTOPREVIOUSSECT], "Ours");
    storeDesign(project, choices, {.bButtonSwitch = true});
    EXPECT_EQ(project.recButtonTexts[ALT_GOBACKTOPREVIOUSSECT], "Go back to the previous section");
    EXPECT_EQ(project.recButtonTexts[TEMP_MOVIE], "Ours");
}
