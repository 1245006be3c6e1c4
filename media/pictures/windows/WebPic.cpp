#include "media/pictures/windows/WebPic.h"

#include <QBuffer>
#include <QImageReader>
#include <algorithm>

#include "common/windows/Pictures.h"
#include "media/pictures/GifFile.h"
#include "platform/ui/Application.h"

namespace {

constexpr int kJpegQuality = 60;
constexpr int kLongestSide = 32767;

std::string writtenByQt(const QImage& image, const char* format, int quality = -1) {
    QBuffer buffer;
    return image.save(&buffer, format, quality) ? buffer.data().toStdString() : "";
}

// For a format that knows no transparency, where what was transparent would turn black.
QImage opaque(const QImage& image) {
    return image.hasAlphaChannel() ? modPNGlibrary::onWhite(image).toImage() : image;
}

// "" when it fails.
std::string encoded(const QImage& image, ImageFileType format) {
    if (format == ImageFileType::Png) return writtenByQt(image, "PNG");
    if (format == ImageFileType::Jpeg) return writtenByQt(opaque(image), "JPEG", kJpegQuality);
    if (format == ImageFileType::Bmp) return writtenByQt(opaque(image), "BMP");
    if (format == ImageFileType::WebP) return writtenByQt(image, "WEBP");
    if (format == ImageFileType::Tif) return writtenByQt(image, "TIFF");
    if (format == ImageFileType::Wbmp) return writtenByQt(opaque(image), "WBMP");
    const QImage plain = image.convertToFormat(QImage::Format_ARGB32);
    const auto* const pixels = reinterpret_cast<const std::uint32_t*>(plain.constBits());
    return gifFile({pixels, plain.sizeInBytes() / sizeof *pixels}, {plain.width(), plain.height()});
}

}  // namespace

WebPic::WebPic(const std::string& path) {
    const ui::BusyPointer busy;
    try {
        known_.read(path);  // first, so that what is saved before the picture is read counts as foreign
    } catch (const RuntimeError&) {
        // Then there is no picture either.
    }
    steps_.push_back(modPNGlibrary::readPicture(path));
}

bool WebPic::resize(PictureSize size) {
    const long long megabytes = 4LL * size.width * size.height >> 20;
    const int limit = QImageReader::allocationLimit();
    const bool isTooLarge = std::max(size.width, size.height) > kLongestSide || (limit > 0 && megabytes >= limit);
    if (isTooLarge && size.width > picture().width()) return false;
    const ui::BusyPointer busy;
    const QImage scaled = picture().scaled(size.width, size.height, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    if (scaled.isNull()) return false;
    steps_.push_back(scaled);
    return true;
}

void WebPic::undo() {
    if (canUndo()) steps_.pop_back();
}

files::Outcome WebPic::save(const std::string& path, ImageFileType format) {
    if (format == ImageFileType::Emf || format == ImageFileType::Tga) {
        return {errors::kInvalidArgument, path, "This format cannot be written."};  // by none of Qt's plug-ins
    }
    const ui::BusyPointer busy;
    const std::string bytes = encoded(picture(), format);
    if (bytes.empty()) return {errors::kInvalidArgument, path, "There is no picture that this format can hold."};
    return known_.write(path, bytes);
}

bool isAnimated(const std::string& path) {
    return QImageReader(QString::fromStdString(files::toMachine(path)), "GIF").imageCount() > 1;
}
