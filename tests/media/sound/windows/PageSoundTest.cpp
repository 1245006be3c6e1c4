#include "media/sound/windows/PageSound.h"

#include "tests/media/windows/InProject.h"
#include "tests/support/FullDisk.h"

namespace {

class PageSound : public InProject {
  protected:
    bool browseTo(const std::string& path, const char* button = "OK") {
        user.pick(path);
        inDialog([&](QWidget& form) {
            EXPECT_FALSE(isEnabled(form, "OK"));
            press(form, "Browse");
            press(form, button);
        });
        return doAudioEdit_Change(audio, place);
    }

    std::string audio = "old.mp3";
};

}  // namespace

TEST_F(PageSound, AFileFromElsewhereComesIntoTheProjectWithOK) {
    const std::string voice = put(outside + "My voice.mp3");
    EXPECT_FALSE(browseTo(voice, "Cancel"));
    EXPECT_TRUE(files::list(project.ImagesUser).empty());
    EXPECT_EQ(lastFolder, project.ImagesUser);

    EXPECT_TRUE(browseTo(voice));
    EXPECT_EQ(audio, "My_voice.mp3");
    EXPECT_TRUE(files::exists(project.ImagesUser + audio));
    EXPECT_EQ(lastFolder, outside);
}

TEST_F(PageSound, AFileOfTheProjectKeepsItsName) {
    EXPECT_TRUE(browseTo(put(project.ImagesUser + "Q & A.wav")));
    EXPECT_EQ(audio, "Q & A.wav");
    EXPECT_EQ(files::list(project.ImagesUser).size(), 1);
}

TEST_F(PageSound, ANameThatNoCourseCanHoldGivesWayToACleanOne) {
    audio = "Lesson 1: the helmet.mp3";
    EXPECT_TRUE(browseTo(put(project.ImagesUser + audio)));
    EXPECT_EQ(audio, "Lesson_1_the_helmet.mp3");
    EXPECT_TRUE(files::exists(project.ImagesUser + audio));
}

TEST_F(PageSound, TheSameNameIsAChangeOnlyWhenItsFileWasLost) {
    EXPECT_TRUE(browseTo(put(outside + "old.mp3", "ID3 first")));
    user.expect("already holds another file");
    EXPECT_FALSE(browseTo(put(outside + "old.mp3", "ID3 second")));
    EXPECT_EQ(files::read(project.ImagesUser + "old.mp3"), "ID3 first");
}

TEST_F(PageSound, AFailedCopyKeepsTheOldSound) {
    const std::string voice = put(outside + "long.mp3", "ID3" + std::string(5000, 'x'));
    const FullDisk disk(1000);
    user.expect("Could not copy");
    EXPECT_FALSE(browseTo(voice));
    EXPECT_EQ(audio, "old.mp3");
}

TEST_F(PageSound, ResetTakesTheSoundAway) {
    lastFolder = outside;
    inDialog([](QWidget& form) {
        press(form, "Reset");
        EXPECT_TRUE(shows(form, "<No Sound File Attached to this Page>"));
        EXPECT_FALSE(isEnabled(form, "Listen"));
        press(form, "OK");
    });
    EXPECT_TRUE(doAudioEdit_Change(audio, place));
    EXPECT_EQ(audio, "");
}

TEST_F(PageSound, ListenDoesNotTakeANamesakeInTheFolderLastBrowsed) {
    lastFolder = outside;
    put(outside + audio);
    user.expect("File not found.");
    inDialog([](QWidget& form) {
        through(form, "Listen", [](QWidget& player) {
            press(player, "Play");
            press(player, "OK");
        });
        press(form, "Cancel");
    });
    EXPECT_FALSE(doAudioEdit_Change(audio, place));
}
