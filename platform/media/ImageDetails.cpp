#include "platform/media/ImageDetails.h"

#include <algorithm>
#include <string_view>

#include "platform/files/Files.h"

namespace {

constexpr std::string_view kJpegStart = "\xFF\xD8\xFF";
constexpr std::size_t kHeader = 65536;
constexpr std::size_t kLongHeader = 8 << 20;  // a camera may put a preview and a depth map before a photograph's size

// The first bytes of a file; behind its end they are 0.
class Header {
  public:
    explicit Header(std::string bytes) : bytes_(std::move(bytes)) {}

    int operator[](std::size_t at) const { return at < size() ? static_cast<unsigned char>(bytes_[at]) : 0; }
    std::size_t size() const { return bytes_.size(); }
    int bigEndian(std::size_t at) const { return (*this)[at] * 256 + (*this)[at + 1]; }
    int littleEndian(std::size_t at) const { return (*this)[at + 1] * 256 + (*this)[at]; }
    bool isOf(ImageFileType type) const {
        const PictureKind* const kind = pictureKindOf(bytes_);
        return kind && kind->type == type;
    }
    bool holds(std::string_view wanted, std::size_t at = 0) const {
        return at < size() && std::string_view(bytes_).substr(at).starts_with(wanted);
    }
    std::size_t find(std::string_view wanted) const { return std::min(bytes_.find(wanted), size()); }

  private:
    std::string bytes_;
};

// The file tells its resolution in dots a metre.
bool isDoublePng(const Header& header) {
    constexpr int kDouble = 5669;
    const std::size_t resolution = header.find("pHYs");
    return resolution < header.find("IDAT") && header.bigEndian(resolution + 4) == 0 &&
           header.bigEndian(resolution + 6) == kDouble;
}

// Sizes are read as 16 bits, whatever the header has room for.
ImageDetails png(const Header& header) {
    constexpr int kChannels[] = {1, 0, 3, 1, 2, 0, 4};  // by colour type; 0 marks a type that does not exist
    const int colourType = header[25];
    if (colourType > 6 || kChannels[colourType] == 0) return {};
    const int depth = colourType == 3 ? 8 : header[24] * kChannels[colourType];
    return {header.bigEndian(18), header.bigEndian(22), depth, ImageFileType::Png, 1, isDoublePng(header)};
}

ImageDetails gif(const Header& header) {
    return {header.littleEndian(6), header.littleEndian(8), (header[10] & 7) + 1, ImageFileType::Gif};
}

// The oldest bitmaps have a shorter header, and those that are stored top down a negative height.
ImageDetails bmp(const Header& header) {
    const bool isOldest = header[14] == 12, isTopDown = !isOldest && header[25] > 0x7F;
    const int height = header.littleEndian(isOldest ? 20 : 22);
    return {header.littleEndian(18), isTopDown ? 0x10000 - height : height, header[isOldest ? 24 : 28],
            ImageFileType::Bmp};
}

// It starts with a lossy picture, a lossless one, or a list of what follows. No browser turns it upright.
ImageDetails webp(const Header& header) {
    constexpr std::size_t kFirstPart = 12;
    constexpr int kSideBits = 14, kSide = (1 << kSideBits) - 1;
    const auto details = [](int width, int height, bool isTransparent) {
        return ImageDetails{width, height, isTransparent ? 32 : 24, ImageFileType::WebP};
    };
    if (header.holds("VP8 ", kFirstPart)) {
        return details(header.littleEndian(26) & kSide, header.littleEndian(28) & kSide, false);
    }
    if (header.holds("VP8L", kFirstPart)) {
        const unsigned bits = header.littleEndian(21) + (unsigned{1} << 16) * header.littleEndian(23);
        return details((bits & kSide) + 1, (bits >> kSideBits & kSide) + 1, bits >> 2 * kSideBits & 1);
    }
    if (header.holds("VP8X", kFirstPart)) {
        return details(header.littleEndian(24) + 1, header.littleEndian(27) + 1, header[20] & 0x10);
    }
    return {};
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
    if (header.isOf(ImageFileType::Png)) *this = png(header);
    if (header.isOf(ImageFileType::Gif)) *this = gif(header);
    if (header.isOf(ImageFileType::Bmp)) *this = bmp(header);
    if (header.isOf(ImageFileType::WebP)) *this = webp(header);
    if (ImageType == ImageFileType::Unknown) *this = jpeg(header);
    if (ImageType == ImageFileType::Unknown && header.isOf(ImageFileType::Jpeg)) {
        *this = jpeg(Header(files::start(path, kLongHeader)));
    }
}

// A photograph has a byte for every 20 pixels at least.
int mostMegabytes(long long fileSize) {
    constexpr long long kMostPixelsToAByte = 20, kBytesOfAPixel = 4, kForAnyFile = 128, kMost = 1024;
    return static_cast<int>(std::clamp(fileSize * kMostPixelsToAByte * kBytesOfAPixel >> 20, kForAnyFile, kMost));
}
