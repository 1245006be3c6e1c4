#include "media/MediaSelection.h"

#include "tests/support/FullDisk.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class MediaSelection : public InPlaces {
  protected:
    bool select(const std::string& filter = "Image Files (*.png)|*.png") {
        return modVersion6::gDoImageFlashSelect(CD, filter, "a picture", field, startFolder,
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

TEST_F(MediaSelection, TakesAFileOfTheProjectAsItIsUnlessNoCourseCanHoldItsName) {
    const std::string own = "C:\\Course\\images\\user\\";
    ASSERT_TRUE(files::createFolders(own));
    const std::string question = files::nameFromMachine("What now?.mp3");
    for (const std::string& name : {std::string("my talk #1.MP3"), question})
        ASSERT_TRUE(files::write(own + name, name));
    user.pick(own + "MY TALK #1.mp3").pick(own + question);
    EXPECT_TRUE(select());
    EXPECT_EQ(field, "my talk #1.MP3");
    EXPECT_EQ(files::list(own).size(), 2u);
    EXPECT_TRUE(select());
    EXPECT_TRUE(files::fitsACourse(field)) << field;
    EXPECT_EQ(files::read(own + field), question);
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

TEST_F(MediaSelection, APictureIsKnownByItsContent) {
    using namespace std::string_literals;
    ASSERT_TRUE(files::createFolders("C:\\Course"));
    for (const char* content : {"", "Dear Anna,", "BMW service notes, 2026", "GIFT LIST", "RIFF....WAVEfmt "}) {
        ASSERT_TRUE(files::write("C:\\letter.jpg", content));
        user.pick("C:\\letter.jpg").expect("This file is no picture.");
        EXPECT_FALSE(select(kImageFilter)) << content;
    }
    EXPECT_EQ(field, "old.png");
    EXPECT_FALSE(files::exists("C:\\Course\\images\\user\\letter.jpg"));

    int number = 0;
    for (const std::string& content : {"\xFF\xD8\xFF\xE0"s, "\x89PNG\r\n\x1A\n"s, "GIF87a"s, "RIFF....WEBPVP8 "s,
                                       "BM\x46\0\0\0\0\0\0\0\x36\0\0\0\x28\0\0\0"s}) {
        const std::string file = "C:\\photo" + std::to_string(++number) + ".jpg";
        ASSERT_TRUE(files::write(file, content));
        user.pick(file);
        EXPECT_TRUE(select(kImageFilter)) << number;
    }
}

TEST_F(MediaSelection, ASoundIsKnownByItsContent) {
    using namespace std::string_literals;
    ASSERT_TRUE(files::createFolders("C:\\Course"));
    for (const std::string& content : {""s, "Dear Anna,"s, "%PDF-1.7"s, "\x89PNG\r\n\x1A\n"s}) {
        ASSERT_TRUE(files::write("C:\\talk.mp3", content));
        user.pick("C:\\talk.mp3").expect("This file is no sound.");
        EXPECT_FALSE(select(kPodcastFilter)) << content;
    }
    std::string cut = "the rest of a frame";
    for (int frame = 0; frame < 4; ++frame) cut += "\xFF\xFB\x90\x64" + std::string(413, '.');
    int number = 0;
    for (const std::string& content : {cut, "ID3\x04"s, "\xFF\xFB\x90\x64"s, "\0\0\0\0"s, "RIFF....WAVEfmt "s}) {
        const std::string file = "C:\\talk" + std::to_string(++number) + ".mp3";
        ASSERT_TRUE(files::write(file, content));
        user.pick(file);
        EXPECT_TRUE(select(kPodcastFilter)) << number;
    }
}
