#include "common/ProgramSettings.h"

#include <gtest/gtest.h>

#include "platform/Files.h"
#include "platform/Settings.h"
#include "tests/support/TemporaryPlaces.h"

TEST(ProgramSettings, MissingValuesTakeTheirDefaults) {
    const TemporaryPlaces places;
    const ProgramSettings values = modMain::readSettings();
    EXPECT_EQ(values.gstEditorFont, "MS Sans Serif");
    EXPECT_EQ(values.giAutoSave, 0);
    EXPECT_EQ(values.giMRU, 5);
    EXPECT_EQ(values.gstDesignButtons, "C:\\Program Files\\Brisa\\design6\\aqua\\");
    EXPECT_EQ(settings::read("Setup", "DesignButtons"), values.gstDesignButtons);
    EXPECT_EQ(values.grecDefaultFont, (FontSettings{"Arial", 12}));
    EXPECT_TRUE(values.gbSectionMove);
}

TEST(ProgramSettings, OneBadValueStopsNothing) {
    const TemporaryPlaces places;
    for (const auto& [name, value] : {std::pair{"AutoSave", "70000"}, {"MRU", "abc"}, {"FontBold", "y"}, {"SectionMove", "1"},
                                      {"DesignButtons", "C:\\Elsewhere\\aqua\\"}, {"Designs", "3"}}) {
        ASSERT_TRUE(settings::write("Setup", name, value));
    }
    const ProgramSettings values = modMain::readSettings();
    EXPECT_EQ(values.giAutoSave, 0);
    EXPECT_EQ(values.giMRU, 5);
    EXPECT_EQ(values.grecDefaultFont.bBold, kFalse);
    EXPECT_FALSE(values.gbSectionMove);
    EXPECT_EQ(values.gstDesignButtons, "C:\\Program Files\\Brisa\\design6\\yellow\\");
}

TEST(ProgramSettings, TheLastTitleSwitchCountsAndAProjectIsNone) {
    EXPECT_EQ(modMain::Main_GetCommandLine({"-dOne", "/DTwo", "/data/x.qx6", "", "C:\\a.qx5"}), "Two");
    EXPECT_EQ(modMain::Main_GetCommandLine({"course.qx6"}), "");
}

TEST(ProgramSettings, ATitleFileNamesTheSite) {
    const TemporaryPlaces places;
    ProgramSettings values;
    ASSERT_TRUE(files::createFolders(values.gstAppPath));
    ASSERT_TRUE(files::write(values.gstAppPath + "KQTraining.ini", "[main]\r\nVorl=Site A ; north\r\n"));
    modMain::Main_GetINI_Details("Training", values);
    EXPECT_EQ(values.gstAppTitle, "(Site A) Brisa v6");
}
