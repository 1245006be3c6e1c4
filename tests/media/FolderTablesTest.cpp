#include "media/FolderTables.h"

#include "tests/support/ClosedPath.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

using namespace modImageManip;
using namespace std::string_literals;

namespace {

class FolderTables : public InPlaces {
  protected:
    void put(std::initializer_list<const char*> names, const std::string& content = "text") {
        for (const char* name : names) ASSERT_TRUE(files::write(files::joined("C:\\", name), content));
    }

    const std::string picture = "GIF89a\x80\x02\xE0\x01\0"s;  // 640 by 480
    ScriptedQuestions questions;
};

}  // namespace

TEST(FileTypes, TheEndOfWhatFollowsTheFirstPointCounts) {
    EXPECT_EQ(formatOfName("a.b.Jpeg "), ImageFileType::Jpeg);
    EXPECT_EQ(formatOfName("a.xjpg"), ImageFileType::Jpeg);
    EXPECT_EQ(formatOfName("a.jpg.gif"), ImageFileType::Gif);
    EXPECT_EQ(formatOfName("b.PNG"), ImageFileType::Png);
    for (const char* other : {"photojpg", "c.gif.bak", "d.txt", ""}) {
        EXPECT_EQ(formatOfName(other), ImageFileType::Unknown) << other;
    }
}

TEST(FileTypes, TakeFirstLeavesTheRest) {
    std::string name = "photo.final.jpg";
    EXPECT_EQ(gString_TakeFirst(name, '.'), "photo");
    EXPECT_EQ(name, "final.jpg");
    EXPECT_EQ(gString_TakeFirst(name, '/'), "final.jpg");
    EXPECT_EQ(name, "");
}

TEST_F(FolderTables, PicturesAreThoseWithANameAndAHeaderOfOne) {
    put({"b.jpg", "A.png", "a.gif", "c.gif.bak", "d", ".hidden.gif"}, picture);
    put({"text.jpg"});
    ASSERT_TRUE(files::createFolder("C:\\folder.png"));
    EXPECT_EQ(gImageManip_GetFiles("C:\\"), (Records<ImageFileEntry>{{"A.png", 640, 480, ImageFileType::Png},
                                                                     {"a.gif", 640, 480, ImageFileType::Gif},
                                                                     {"b.jpg", 640, 480, ImageFileType::Jpeg}}));
}

TEST_F(FolderTables, OneWarningNamesThePicturesThatCannotBeRead) {
    put({"a.gif", "b.gif", "c.gif"}, picture);
    const ClosedPath first(places.machine("home/a.gif"), 0), last(places.machine("home/c.gif"), 0);
    questions.expect("a.gif");
    EXPECT_EQ(gImageManip_GetFiles("C:\\").count(), 1);
    EXPECT_THAT(questions.asked().at(0).text, testing::HasSubstr("c.gif"));
}

TEST_F(FolderTables, MoviesAndSoundsGoByTheirNames) {
    put({"b.avi", "Z.MOV", "a.wmv", "c.mpg", "d.mpeg", "e.mp4", "f.wav", "G.mp3", "h.wma", "i.ogg", "j.ape", "kwav"});
    EXPECT_EQ(gMovieManip_GetFiles("C:\\"), (Records<std::string>{"Z.MOV", "a.wmv", "b.avi", "c.mpg", "d.mpeg"}));
    EXPECT_EQ(gAudioManip_GetFiles("C:\\"),
              (Records<AudioFileEntry>{{"G.mp3"}, {"f.wav", true}, {"h.wma"}, {"i.ogg"}, {"j.ape"}}));
    EXPECT_TRUE(gAudioManip_GetFiles("C:\\missing").empty());
}
