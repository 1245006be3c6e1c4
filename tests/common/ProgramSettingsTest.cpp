#include "common/ProgramSettings.h"

#include <gtest/gtest.h>

#include "platform/files/Files.h"
#include "platform/files/Settings.h"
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
    for (const auto& [name, value] : {std::pair{"AutoSave", "70000"},
                                      {"MRU", "abc"},
                                      {"FontBold", "y"},
                                      {"SectionMove", "1"},
                                      {"DesignButtons", "C:\\Elsewhere\\aqua\\"},
                                      {"Designs", "3"}}) {
        ASSERT_TRUE(settings::write("Setup", name, value));
    }
    const ProgramSettings values = modMain::readSettings();
    EXPECT_EQ(values.giAutoSave, 0);
    EXPECT_EQ(values.giMRU, 5);
    EXPECT_EQ(values.grecDefaultFont.bBold, kFalse);
    EXPECT_FALSE(values.gbSectionMove);
    EXPECT_EQ(values.gstDesignButtons, "C:\\Program Files\\Brisa\\design6\\yellow\\");
    EXPECT_EQ(settings::read("Setup", "DesignButtons"), "C:\\Elsewhere\\aqua\\") << "its disk may be back tomorrow";
}

TEST(ProgramSettings, AreReadAsTheyWereWritten) {
    const TemporaryPlaces places;
    ASSERT_TRUE(files::createFolders("C:\\Buttons"));
    ProgramSettings settings = modMain::readSettings();
    settings.gstProjectPath = "C:\\Courses\\";
    settings.giAutoSave = 7;
    settings.giMRU = 0;
    settings.gstDesignButtons = "C:\\Buttons\\";
    settings.grecDefaultFont = {"Georgia", 10, kTrue, kFalse, kTrue, kFalse};
    settings.giBookmark = 2;
    for (const bool sectionMove : {true, false}) {
        settings.gbSectionMove = sectionMove;
        ASSERT_TRUE(modMain::writeSettings(settings));
        const ProgramSettings read = modMain::readSettings();
        EXPECT_EQ(read.gstProjectPath, settings.gstProjectPath);
        EXPECT_EQ(read.giAutoSave, 7);
        EXPECT_EQ(read.giMRU, 0);
        EXPECT_EQ(read.gstDesignButtons, settings.gstDesignButtons);
        EXPECT_EQ(read.grecDefaultFont, settings.grecDefaultFont);
        EXPECT_EQ(read.giBookmark, 2);
        EXPECT_EQ(read.gbSectionMove, sectionMove);
    }
}

TEST(ProgramSettings, TheLastTitleSwitchCountsAndAProjectIsNone) {
    EXPECT_EQ(modMain::Main_GetCommandLine({"-dOne", "/DTwo", "/data/x.qx6", "", "C:\\a.qx5"}), "Two");
    EXPECT_EQ(modMain::Main_GetCommandLine({"course.qx6"}), "");
    EXPECT_EQ(modMain::Main_GetProject({"-dOne", "/data/my course.QX6"}), "/data/my course.QX6");
    EXPECT_EQ(modMain::Main_GetProject({"-dOne", "/data/notes.txt"}), "/data/notes.txt");
    EXPECT_EQ(modMain::Main_GetProject({"/dOne", "-x"}), "");
}

TEST(ProgramSettings, ATitleFileNamesTheSite) {
    const TemporaryPlaces places;
    ProgramSettings values;
    ASSERT_TRUE(files::createFolders(values.gstAppPath));
    ASSERT_TRUE(files::write(values.gstAppPath + "KQTraining.ini", "[main]\r\nVorl=Site A ; north\r\n"));
    modMain::Main_GetINI_Details("Training", values);
    EXPECT_EQ(values.gstAppTitle, "(Site A) Brisa v6");
}
