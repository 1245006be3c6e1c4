#include "common/MediaFiles.h"

#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class MediaFiles : public InPlaces {
  protected:
    void SetUp() override {
        ASSERT_TRUE(files::createFolder("C:\\project"));
        ASSERT_TRUE(files::createFolder("C:\\media"));
    }
    static void put(const std::string& path, const std::string& content = "x") {
        ASSERT_TRUE(files::write(path, content));
    }

    const ProjectFolders project = projectFolders("C:\\project");
    const PublishFolders working = publishFolders("T:\\working");
    ScriptedQuestions user;
};

TEST_F(MediaFiles, NamesLoseBlanksAndPunctuation) {
    const struct {
        std::string chosen, kept;
    } cases[] = {
        {"My Photo (1).jpg", "My_Photo_(1).jpg"},
        {"R&D - Plan.mp3", "RD__Plan.mp3"},
        {"Intro Movie.swf", "Intro Movie.swf"},
        {"Intro Movie.SWF", "Intro_Movie.SWF"},
        {"\xA3"
         "5 off!.gif",
         "5_off.gif"},
        {"\xE9t\xE9.png", "\xE9t\xE9.png"},
        {"&&", ""},
        {"aux.png", "_aux.png"},
        {"a:b.swf", "ab.swf"},
    };
    for (const auto& row : cases) EXPECT_EQ(modPage::gMediaFileName_Clean(row.chosen), row.kept);
}

TEST_F(MediaFiles, AChosenFileGoesIntoTheFolderOfItsKind) {
    put("C:\\media\\My Photo.png", "new");
    EXPECT_TRUE(modMain::CopyFiles("C:\\media\\My Photo.png", modMain::FolderKind::IMAGES_SYS, project, working));
    EXPECT_TRUE(modMain::CopyFiles("C:\\media\\My Photo.png", modMain::FolderKind::TEMP_USR, project, working));
    EXPECT_EQ(files::read("C:\\project\\images\\system\\My_Photo.png"), "new");
    EXPECT_EQ(files::read("T:\\working\\images\\user\\My_Photo.png"), "new");
    // A file that is there already stays.
    put("C:\\project\\images\\system\\My_Photo.png", "old");
    EXPECT_TRUE(modMain::CopyFiles("C:\\media\\My Photo.png", modMain::FolderKind::IMAGES_SYS, project, working));
    EXPECT_EQ(files::read("C:\\project\\images\\system\\My_Photo.png"), "old");
}

TEST_F(MediaFiles, WithoutAFileOrAWorkingFolderNothingIsMade) {
    EXPECT_FALSE(modMain::CopyFiles("C:\\media\\missing.png", modMain::FolderKind::IMAGES_USR, project, working));
    EXPECT_FALSE(files::folderExists("C:\\project\\images"));
    put("C:\\media\\a.png");
    EXPECT_FALSE(modMain::CopyFiles("C:\\media\\a.png", modMain::FolderKind::TEMP_USR, project, publishFolders("")));
}

TEST_F(MediaFiles, ASkinBringsItsCompanions) {
    for (const std::string name : {"Player_skin.swf", "Player.swf", "PlayerControls.SWF", "Other.swf", "player.txt"}) {
        put("C:\\media\\" + name, "new");
    }
    ASSERT_TRUE(files::createFolders(project.ImagesUser));
    put(project.ImagesUser + "PLAYER.swf", "old");
    EXPECT_TRUE(modMain::CopyFiles("C:\\media\\Player_skin.swf", modMain::FolderKind::TEMP_USR, project, working));
    EXPECT_TRUE(files::exists(working.ImagesUser + "Player_skin.swf"));
    EXPECT_EQ(files::list(project.ImagesUser).size(), 2u);
    EXPECT_EQ(files::read(project.ImagesUser + "Player.swf"), "old");
    EXPECT_EQ(files::read(project.ImagesUser + "PlayerControls.SWF"), "new");
}
