#include "platform/media/ImageDetails.h"

#include <algorithm>
#include <string_view>

#include "platform/files/Files.h"

namespace {

constexpr std::size_t kHeader = 65536;
constexpr std::size_t kLongHeader = 8 << 20;  // a camera may put a preview and a depth map before a photograph's size
constexpr std::string_view kJpegStart = "\xFF\xD8\xFF";

// The first bytes of a file; behind its end they are 0.
class Header {
  public:
    explicit Header(std::string bytes) : bytes_(std::move(bytes)) {}

    int operator[](std::size_t at) const { return at < size() ? static_cast<unsigned char>(bytes_[at]) : 0; }
    std::size_t size() const { return bytes_.size(); }
    int bigEndian(std::size_t at) const { return (*this)[at] * 256 + (*this)[at + 1]; }
    int littleEndian(std::size_t at) const { return (*this)[at + 1] * 256 + (*this)[at]; }
    bool holds(std::string_view wanted, std::size_t at = 0) const {
        return at < size() && std::string_view(bytes_).substr(at).starts_with(wanted);
    }
    std::size_t find(std::string_view wanted) const { return std::min(bytes_.find(wanted), size()); }

  private:
    std::string bytes_;
};

// Sizes are read as 16 bits, whatever the header has room for.
ImageDetails png(const Header& header) {
    constexpr int kChannels[] = {1, 0, 3, 1, 2, 0, 4};  // by colour type; 0 marks a type that does not exist
    const int colourType = header[25];
    if (colourType > 6 || kChannels[colourType] == 0) return {};
    const int depth = colourType == 3 ? 8 : header[24] * kChannels[colourType];
    return {header.bigEndian(18), header.bigEndian(22), depth, ImageFileType::Png};
}

ImageDetails gif(const Header& header) {
    return {header.littleEndian(6), header.littleEndian(8), (header[10] & 7) + 1, ImageFileType::Gif};
}

ImageDetails bmp(const Header& header) {
    return {header.littleEndian(18), header.littleEndian(22), header[28], ImageFileType::Bmp};
}

bool isFrame(int marker) {
    return marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
}

// The mark in the Exif block, which starts with its byte order.
int orientationIn(const Header& header, std::size_t block) {
    constexpr int kOrientationTag = 0x0112, kTagLength = 12;
    const bool isBigEndian = header.holds("MM", block);
    const auto word = [&](std::size_t at) { return isBigEndian ? header.bigEndian(at) : header.littleEndian(at); };
    const std::size_t tags = block + word(block + (isBigEndian ? 6 : 4));
    for (int i = 0; i < word(tags); ++i) {
        const std::size_t tag = tags + 2 + i * kTagLength;
        if (word(tag) == kOrientationTag) return word(tag + 8) >= 1 && word(tag + 8) <= 8 ? word(tag + 8) : 1;
    }
    return 1;
}

// Goes from segment to segment, so that the thumbnail inside one is passed over.
ImageDetails jpeg(const Header& header) {
    constexpr int kFrameLength = 10, kExifMarker = 0xE1, kFirstOnItsSide = 5;
    std::size_t at = header.find(kJpegStart) + 2, exif = 0;
    while (at + kFrameLength <= header.size()) {
        const int marker = header[at + 1];
        if (header[at] != 0xFF || marker == 0xFF) {
            ++at;
        } else if (isFrame(marker)) {
            int width = header.bigEndian(at + 7), height = header.bigEndian(at + 5);
            const int orientation = exif ? orientationIn(header, exif) : 1;
            if (orientation >= kFirstOnItsSide) std::swap(width, height);
            return {width, height, header[at + 9] * 8, ImageFileType::Jpeg, orientation};
        } else {
            if (!exif && marker == kExifMarker && header.holds("Exif", at + 4)) exif = at + 10;
            at += 1 + header.bigEndian(at + 2);
        }
    }
    return {};
}

}  // namespace

void ImageDetails::ReadImageInfo(const std::string& path) {
    if (!files::exists(path)) return;
    *this = {};
    const Header header(files::start(path, kHeader));
    if (header.holds("\x89PN")) *this = png(header);
    if (header.holds("GIF")) *this = gif(header);
    if (header.holds("BM")) *this = bmp(header);
    if (ImageType == ImageFileType::Unknown) *this = jpeg(header);
    if (ImageType == ImageFileType::Unknown && header.holds(kJpegStart)) {
        *this = jpeg(Header(files::start(path, kLongHeader)));
    }
}
