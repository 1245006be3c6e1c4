#include "media/MediaSelection.h"

#include "tests/support/FullDisk.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class MediaSelection : public InPlaces {
  protected:
    bool select() {
        return modVersion6::gDoImageFlashSelect(CD, "Image Files (*.png)|*.png", "a picture", field, startFolder,
                                                projectFolders("C:\\Course"), publishFolders(""));
    }

    ScriptedQuestions user;
    questions::FileDialog CD;
    std::string field = "old.png", startFolder = "C:\\Course\\images\\user\\";
};

TEST_F(MediaSelection, BringsTheFileIntoTheProject) {
    ASSERT_TRUE(files::createFolders("C:\\Course"));
    ASSERT_TRUE(files::createFolders("C:\\Photos"));
    ASSERT_TRUE(files::write("C:\\Photos\\Big crane.png", "crane"));
    user.pick("C:\\Photos\\Big crane.png");
    EXPECT_TRUE(select());
    EXPECT_EQ(CD.title, "Please select a picture...");
    EXPECT_EQ(field, "Big_crane.png");
    EXPECT_EQ(startFolder, "C:\\Photos\\");
    EXPECT_EQ(files::read("C:\\Course\\images\\user\\Big_crane.png"), "crane");
}

TEST_F(MediaSelection, LeavesThePageAsItWasWithoutAFile) {
    ASSERT_TRUE(files::write("C:\\large.png", std::string(5000, 'x')));
    const FullDisk disk(1000);
    user.expect("Could not copy").expect("Could not copy");
    for (const char* picked : {"", "C:\\Photos\\gone.png", "C:\\large.png"}) {
        user.pick(picked);
        EXPECT_FALSE(select());
        EXPECT_EQ(field, "old.png");
        EXPECT_EQ(startFolder, "C:\\Course\\images\\user\\");
    }
}

TEST_F(MediaSelection, UsesTheFileThatIsThereAsTheDiskSpellsItAndSaysSo) {
    ASSERT_TRUE(files::createFolders("C:\\Course\\images\\user"));
    ASSERT_TRUE(files::write("C:\\Course\\images\\user\\CRANE.png", "first"));
    ASSERT_TRUE(files::write("C:\\crane.png", "other"));
    user.pick("C:\\crane.png").expect("already holds another file");
    EXPECT_TRUE(select());
    EXPECT_EQ(field, "CRANE.png");
    EXPECT_EQ(files::read("C:\\Course\\images\\user\\CRANE.png"), "first");
}
