#include "platform/media/ImageDetails.h"
#include "platform/media/SwfHeader.h"
#include "tests/support/TemporaryPlaces.h"

using std::string_literals::operator""s;

class PictureHeaders : public InPlaces {
  protected:
    std::string file(const std::string& content) {
        EXPECT_TRUE(files::write("C:\\picture", content));
        return "C:\\picture";
    }
};

TEST_F(PictureHeaders, SizesOfEachKind) {
    const std::string thumbnail = "\xFF\xD8\xFF\xC0\0\x0B\x08\0\x05\0\x05\x01"s;
    const std::string jpegStart = "\xFF\xD8\xFF\xE1\0\x0E"s.append(thumbnail);
    const std::string table = "\xFF\xC4\0\x04\xFF\xC0"s;
    const std::string frame = "\xFF\xC0\0\x11\x08\x01\x02\0\x03\x03"s;
    const std::string exif = "\xFF\xD8\xFF\xE1\0\x1E"s + "Exif\0\0"s;
    const std::string bigEndian = exif + "MM\0*\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0"s;
    const std::string littleEndian = exif + "II*\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0"s;
    const std::string longSegment = "\xFF\xE2\xFF\xFF"s + std::string(65'533, 'x');
    const std::string webp = "RIFF\x94\0\0\0WEBPVP8"s;
    const struct {
        std::string content;
        ImageFileType type;
        int width, height, depth;
    } cases[] = {
        {"\x89PNG\r\n\x1A\n\0\0\0\rIHDR\0\0\x01\x02\0\0\0\x03\x08\x06"s, ImageFileType::Png, 258, 3, 32},
        {"\x89PNG\r\n\x1A\n\0\0\0\rIHDR\0\0\x01\x02\0\0\0\x03\x04\x03"s, ImageFileType::Png, 258, 3, 8},
        {"\x89PNG\r\n\x1A\n\0\0\0\rIHDR\0\0\x01\x02\0\0\0\x03\x08\x05"s, ImageFileType::Unknown, 0, 0, 0},
        {"GIF89a\x02\x01\x03\0\xF7"s, ImageFileType::Gif, 258, 3, 8},
        {"BM" + std::string(16, '\0') + "\x02\x01\0\0\x03\0\0\0\x01\0\x18"s, ImageFileType::Bmp, 258, 3, 24},
        {"BM" + std::string(16, '\0') + "\x02\x01\0\0\xFD\xFF\xFF\xFF\x01\0\x18"s, ImageFileType::Bmp, 258, 3, 24},
        {"BM" + std::string(12, '\0') + "\x0C\0\0\0\x02\x01\x03\0\x01\0\x18"s, ImageFileType::Bmp, 258, 3, 24},
        {jpegStart + table + "\xFF\xFF\xC2\0\x11\x08\x01\x02\0\x03\x03"s, ImageFileType::Jpeg, 3, 258, 24},
        {bigEndian + "\x06\0\0"s + frame, ImageFileType::Jpeg, 258, 3, 24},
        {bigEndian + "\x03\0\0"s + frame, ImageFileType::Jpeg, 3, 258, 24},  // upside down
        {littleEndian + "\x08\0\0\0"s + longSegment + longSegment + frame, ImageFileType::Jpeg, 258, 3, 24},
        {webp + " \x88\0\0\0\x50\x05\0\x9D\x01*\x02\x41\x03\x80"s, ImageFileType::WebP, 258, 3, 24},
        {webp + "L:\0\0\0/\x01\xC1\x55\x10"s, ImageFileType::WebP, 258, 344, 32},
        {webp + "X\x0A\0\0\0\x10\0\0\0\x01\x01\0\x02\0\0"s, ImageFileType::WebP, 258, 3, 32},
        {webp, ImageFileType::Unknown, 0, 0, 0},
        {jpegStart, ImageFileType::Unknown, 0, 0, 0},
        {"\xFF\xD8\xFF"s, ImageFileType::Unknown, 0, 0, 0},
        {std::string(70'000, '\xFF'), ImageFileType::Unknown, 0, 0, 0},
        {"", ImageFileType::Unknown, 0, 0, 0},
    };
    for (const auto& row : cases) {
        ImageDetails image;
        image.ReadImageInfo(file(row.content));
        EXPECT_EQ(image.ImageType, row.type) << &row - cases;
        EXPECT_EQ(image.Width, row.width) << &row - cases;
        EXPECT_EQ(image.Height, row.height) << &row - cases;
        EXPECT_EQ(image.Depth, row.depth) << &row - cases;
    }
    // A picture without a size vanishes from its page.
    for (const PictureKind& kind : kPictureKinds) {
        const auto isOfKind = [&](const auto& row) { return row.type == kind.type && row.width > 0; };
        EXPECT_TRUE(std::ranges::any_of(cases, isOfKind)) << "ImageDetails.cpp measures no " << kind.name;
    }
}

TEST_F(PictureHeaders, APngFileOf144DotsAnInchIsForSharpScreens) {
    const std::string start = "\x89PNG\r\n\x1A\n\0\0\0\rIHDR\0\0\0\x10\0\0\0\x10\x08\x06\0\0\0crc!"s;
    const auto isDouble = [&](const std::string& chunks) {
        ImageDetails image;
        image.ReadImageInfo(file(start + chunks));
        return image.IsDouble;
    };
    EXPECT_TRUE(isDouble("\0\0\0\x09pHYs\0\0\x16\x25\0\0\x16\x25\x01"s));
    EXPECT_FALSE(isDouble("\0\0\0\x09pHYs\0\0\x2E\x23\0\0\x2E\x23\x01"s)) << "300, for paper";
    EXPECT_FALSE(isDouble("\0\0\0\x20IDAT\0\0pHYs\0\0\x16\x25"s)) << "pixels";
}

TEST_F(PictureHeaders, FrameSizesOfFlashMovies) {
    // 15 bits a number: -20, 10980, 0, 6000 twips.
    const std::string rectangle = "\x7F\xFE\xC5\x5C\x80\x00\x0B\xB8\x00"s + std::string(100, 'x');
    const std::string packed =
        "\170\234\253\377\167\064\246\201\201\173\007\103\005\035\000\000\334\032\062\302"s;  // the same, compressed
    const struct {
        std::string content;
        int width, height;
    } cases[] = {
        {"FWS\x06size" + rectangle, 550, 300},
        {"CWS\x06size" + packed, 550, 300},
        {"CWS\x06size" + rectangle, 400, 400},
        {"FWS\x06size\0"s, 400, 400},
        {"ZWS\x0Dsize" + rectangle, 400, 400},
        {"FWS", 400, 400},
        {"FWS\x06size" + std::string(20, '\xFF'), 400, 400},
    };
    for (const auto& row : cases) {
        const SwfFrameSize size = swfFrameSize(file(row.content));
        EXPECT_EQ(size.width, row.width) << &row - cases;
        EXPECT_EQ(size.height, row.height) << &row - cases;
    }
    EXPECT_EQ(swfFrameSize("C:\\missing").width, 400);
}
