// A photograph in the colours of printers, which only some browsers know.
#include "platform/Text.h"
#include "platform/cmyk/CmykPhotograph.h"
#include "platform/media/ImageDetails.h"
#include "tests/publish/BuiltCourse.h"
#include "tests/support/Sources.h"

class PrintedPhotograph : public BuiltCourse {};

// Its squares are 60% cyan, 60% magenta, yellow and 80% black, by a profile of muted inks.
TEST_F(PrintedPhotograph, IsAnOrdinaryOneInTheCourseAndStaysAsItIsAmongDocuments) {
    const std::string start(
        "\xFF\xD8\xFF\xE1\0\x1E"
        "Exif\0\0II*\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0\x06\0\0",
        34);  // turned by a quarter
    const std::string photograph =
        start + files::read(files::fromMachine(inSources("tests/media/pictures/inks.jpg"))).substr(2);
    const std::string picture = order.source.ImagesUser + "inks.jpg";
    for (const std::string& path : {picture, order.source.IncludedFiles + "inks.jpg"})
        files::write(path, photograph).orThrow();
    header.Logo.stFile = "inks.jpg";
    header.bIncludeAllFiles = kTrue;
    build();

    EXPECT_EQ(files::read(picture), photograph);
    EXPECT_EQ(read("included_files/inks.jpg"), photograph);
    ImageDetails details;
    details.ReadImageInfo(order.folders.ImagesUser + "inks.jpg");
    EXPECT_EQ((std::array{details.Width, details.Height, details.Depth, details.Orientation}),
              (std::array{8, 32, 24, 6}));
    const QImage published(QString::fromStdString(onMachine("images/user/inks.jpg").string()));
    int x = 4;
    for (const QColor ink : {QColor(112, 196, 233), QColor(235, 130, 180), QColor(250, 230, 51), QColor(76, 76, 76)}) {
        const QColor seen = published.pixelColor(x, 4);
        EXPECT_NEAR(seen.red(), ink.red(), 6) << x;
        EXPECT_NEAR(seen.green(), ink.green(), 6) << x;
        EXPECT_NEAR(seen.blue(), ink.blue(), 6) << x;
        x += 8;
    }
}

TEST_F(PrintedPhotograph, CanBeGivenUpWhileItIsConverted) {
    const std::string thumbnail = std::string("\xFF\xE1\x4E\x20", 4) + std::string(0x4E20 - 2, '.');
    const std::string photograph = files::read(files::fromMachine(inSources("tests/media/pictures/inks.jpg")));
    files::write("C:\\inks.jpg", photograph.substr(0, 2) + thumbnail + photograph.substr(2)).orThrow();
    CmykPhotograph inks(files::toMachine("C:\\inks.jpg"));
    struct Halt {};
    EXPECT_THROW(inks.asOrdinaryJpeg([] { throw Halt(); }), Halt);
    EXPECT_GT(CmykPhotograph(files::toMachine("C:\\inks.jpg")).asOrdinaryJpeg([] {}).size(), thumbnail.size());
}

TEST_F(PrintedPhotograph, StaysAsItIsWhereASmallFileClaimsAHugePicture) {
    std::string photograph = files::read(files::fromMachine(inSources("tests/media/pictures/inks.jpg")));
    const std::size_t frame = photograph.find("\xFF\xC0");
    ASSERT_NE(frame, std::string::npos);
    photograph.replace(frame + 5, 4, "\x20\x20\x20\x20");  // 8224 by 8224 pixels
    files::write(order.source.ImagesUser + "inks.jpg", photograph).orThrow();
    header.Logo.stFile = "inks.jpg";
    build();
    EXPECT_TRUE(read("images/user/inks.jpg") == photograph);
}
