#include "platform/docx/Picture.h"

#include <algorithm>
#include <array>

#include "platform/docx/Markup.h"
#include "platform/files/Files.h"

namespace docx {
namespace {

constexpr int kTwipsToAPixel = 15;
constexpr int kUnitsToATwip = 635;  // drawings are measured in units of their own
constexpr int kQuarterTurn = 90 * 60'000;

// What puts a photograph upright, by its camera's mark. It is mirrored first.
struct Turn {
    int quarters;  // clockwise
    bool isMirrored;
};
constexpr std::array<Turn, 8> kTurns{
    {{0, false}, {0, true}, {2, false}, {2, true}, {3, true}, {1, false}, {1, true}, {3, false}}};

std::size_t byteAt(std::string_view bytes, std::size_t at) {
    return at < bytes.size() ? static_cast<unsigned char>(bytes[at]) : 0;
}

std::size_t littleEndian(std::string_view bytes, std::size_t at, int length) {
    std::size_t value = 0;
    while (length-- > 0) value = value * 256 + byteAt(bytes, at + length);
    return value;
}

// A header says little: a text can start with "BM", a song can hold its cover, a copy can have broken off.
bool looksWhole(std::string_view bytes, ImageFileType type) {
    constexpr std::size_t kNone = std::string_view::npos;
    switch (type) {
        case ImageFileType::Png:
            return bytes.starts_with("\x89PNG") && bytes.rfind("IEND") != kNone;
        case ImageFileType::Jpeg:
            return bytes.starts_with("\xFF\xD8") && bytes.rfind("\xFF\xD9") != kNone;
        case ImageFileType::Gif:
            return bytes.starts_with("GIF8") && bytes.rfind(std::string_view("\0;", 2)) != kNone;
        case ImageFileType::Bmp:
            return littleEndian(bytes, 2, 4) <= bytes.size() && littleEndian(bytes, 10, 4) < bytes.size();
        default:
            return false;
    }
}

// Some word processors obey the camera's mark and some do not. Without it, all of them turn the picture just once.
void dropCameraNotes(std::string& jpeg) {
    constexpr std::size_t kNotes = 0xE1, kImageData = 0xDA;
    for (std::size_t at = 2; byteAt(jpeg, at) == 0xFF && byteAt(jpeg, at + 1) != kImageData;) {
        const std::size_t length = 2 + byteAt(jpeg, at + 2) * 256 + byteAt(jpeg, at + 3);
        if (byteAt(jpeg, at + 1) == kNotes) {
            jpeg.erase(at, length);
        } else {
            at += length;
        }
    }
}

}  // namespace

std::optional<Picture> Picture::read(const std::string& path) {
    Picture picture;
    ImageDetails& details = picture.details;
    try {
        details.ReadImageInfo(path);
        if (details.ImageType == ImageFileType::Unknown) return {};
        picture.bytes = files::read(path);
    } catch (const RuntimeError&) {
        return {};
    }
    if (details.Width == 0 || details.Height == 0 || !looksWhole(picture.bytes, details.ImageType)) return {};
    if (details.Orientation != 1) dropCameraNotes(picture.bytes);
    return picture;
}

const PictureKind& Picture::kind() const {
    return *std::ranges::find(kPictureKinds, details.ImageType, &PictureKind::type);
}

std::string Picture::part() const {
    return markup("media/", relationship(), ".", kind().name);
}

std::string Picture::run(int id, std::string_view description, int roomWidth, int roomHeight) const {
    const double scale = kUnitsToATwip * std::min({double{kTwipsToAPixel}, 1.0 * roomWidth / details.Width,
                                                   1.0 * roomHeight / details.Height});
    const int width = static_cast<int>(details.Width * scale), height = static_cast<int>(details.Height * scale);
    // The size is the one before the turn; margins make up for what the turn adds to it.
    const Turn turn = kTurns[details.Orientation - 1];
    const auto [cx, cy] = turn.quarters % 2 == 0 ? std::pair(width, height) : std::pair(height, width);
    const int beside = std::max(0, (width - cx) / 2), above = std::max(0, (height - cy) / 2);
    const std::string size = markup(R"(cx=")", cx, R"(" cy=")", cy, R"(")");
    const std::string names =
        markup(R"(id=")", id, R"(" name="Picture )", id, R"(" descr=")", escaped(description), R"(")");
    // clang-format off
    return markup(
        R"(<w:r><w:drawing><wp:inline distT="0" distB="0" distL="0" distR="0"><wp:extent )", size, "/>"
        R"(<wp:effectExtent l=")", beside, R"(" t=")", above, R"(" r=")", beside, R"(" b=")", above, R"("/>)"
        "<wp:docPr ", names, "/>"
        R"(<a:graphic><a:graphicData uri="http://schemas.openxmlformats.org/drawingml/2006/picture"><pic:pic>)"
        "<pic:nvPicPr><pic:cNvPr ", names, "/><pic:cNvPicPr/></pic:nvPicPr>"
        R"(<pic:blipFill><a:blip r:embed=")", relationship(), R"("/><a:stretch><a:fillRect/></a:stretch></pic:blipFill>)"
        R"(<pic:spPr><a:xfrm rot=")", turn.quarters * kQuarterTurn, R"(" flipH=")", turn.isMirrored ? 1 : 0, R"(">)"
        R"(<a:off x="0" y="0"/><a:ext )", size, R"(/></a:xfrm><a:prstGeom prst="rect"><a:avLst/></a:prstGeom></pic:spPr>)"
        "</pic:pic></a:graphicData></a:graphic></wp:inline></w:drawing></w:r>");
    // clang-format on
}

}  // namespace docx
