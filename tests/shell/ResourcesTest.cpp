#include "shell/Resources.h"

#include <gmock/gmock.h>

#include "catalogue/Resources.h"
#include "common/ProgramSettings.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/files/Settings.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class Resources : public InPlaces {
  protected:
    ~Resources() override { program() = {}; }
    ScriptedQuestions user;
};

TEST_F(Resources, EachMissingFileIsNamedWithItsNumber) {
    EXPECT_THAT(missingResources(), testing::ElementsAre("system: Folder not found"));
    const std::string system = program().gstAppPath + "system\\";
    ASSERT_TRUE(files::createFolders(system));
    for (const ResourceEntry& entry : garrResources) {
        if (entry.iCode == kBackgroundTile || entry.stFile == "loader.htm") continue;
        ASSERT_TRUE(files::write(system + std::string(entry.stFile) + (entry.bJpgOrGif ? ".gif" : ""), "x"));
    }
    EXPECT_THAT(missingResources(), testing::ElementsAre("system\\loader.htm: File not found ... 3"));
}

TEST_F(Resources, AMissingProjectFolderHasAStandInAndStaysInTheSettings) {
    for (const std::string former : {"", " ", "C:\\Gone\\"}) {
        ASSERT_TRUE(settings::write("Setup", "ProjectPath", former));
        program().gstProjectPath = former;
        CheckResources_ProjectFolder();
        EXPECT_EQ(program().gstProjectPath, "C:\\Corvane\\");
        EXPECT_TRUE(files::folderExists("C:\\Corvane"));
        ProgramSettings changed = program();
        changed.giAutoSave = 5;
        EXPECT_TRUE(modMain::writeSettings(changed));
        EXPECT_EQ(settings::read("Setup", "ProjectPath"), text::isBlank(former) ? "C:\\Corvane\\" : former);
    }
    ASSERT_TRUE(files::createFolder("C:\\Courses"));
    program().gstProjectPath = "C:\\Courses";
    CheckResources_ProjectFolder();
    EXPECT_EQ(program().gstProjectPath, "C:\\Courses\\");
}
