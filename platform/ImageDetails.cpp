#include "platform/ImageDetails.h"

#include <algorithm>
#include <string_view>

#include "platform/Files.h"

namespace {

constexpr std::size_t kHeader = 65536;
constexpr std::size_t kLastMarker = kHeader - 11;  // behind it a frame's sizes may no longer fit

// The first bytes of a file; behind its end they are 0.
class Header {
  public:
    explicit Header(std::string bytes) : bytes_(std::move(bytes)) { bytes_.resize(kHeader); }

    int operator[](std::size_t at) const { return static_cast<unsigned char>(bytes_[at]); }
    int bigEndian(std::size_t at) const { return (*this)[at] * 256 + (*this)[at + 1]; }
    int littleEndian(std::size_t at) const { return (*this)[at + 1] * 256 + (*this)[at]; }
    bool startsWith(std::string_view signature) const { return bytes_.starts_with(signature); }
    std::size_t find(std::string_view wanted) const { return std::min(bytes_.find(wanted), kHeader); }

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

// Goes from segment to segment, so that the thumbnail inside one is passed over.
ImageDetails jpeg(const Header& header) {
    std::size_t at = header.find("\xFF\xD8\xFF") + 2;
    while (at < kLastMarker) {
        const int marker = header[at + 1];
        if (header[at] != 0xFF || marker == 0xFF) {
            ++at;
        } else if (isFrame(marker)) {
            return {header.bigEndian(at + 7), header.bigEndian(at + 5), header[at + 9] * 8, ImageFileType::Jpeg};
        } else {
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
    if (header.startsWith("\x89PN")) *this = png(header);
    if (header.startsWith("GIF")) *this = gif(header);
    if (header.startsWith("BM")) *this = bmp(header);
    if (ImageType == ImageFileType::Unknown) *this = jpeg(header);
}
