#include "common/windows/Pictures.h"

#include <QImageReader>
#include <QPainter>
#include <algorithm>

#include "platform/Errors.h"
#include "platform/cmyk/CmykPhotograph.h"
#include "platform/files/Files.h"
#include "platform/media/ImageDetails.h"

namespace modPNGlibrary {

namespace {

// Qt knows nothing of such colours: they would turn neon. Null for any other picture.
QImage readCmyk(const std::string& file, QImageIOHandler::Transformations turn) {
    CmykPhotograph photograph(files::toMachine(file));
    const QSize size(photograph.width(), photograph.height());
    if (size.isEmpty()) return {};
    QImage picture(size, QImage::Format_RGB32);
    picture.fill(Qt::white);
    for (int y = 0; y < size.height(); ++y) {
        if (!photograph.read(reinterpret_cast<std::uint32_t*>(picture.scanLine(y)))) return {};
    }
    picture =
        picture.mirrored(turn & QImageIOHandler::TransformationMirror, turn & QImageIOHandler::TransformationFlip);
    return turn & QImageIOHandler::TransformationRotate90 ? picture.transformed(QTransform().rotate(90)) : picture;
}

}  // namespace

QImage readPicture(const std::string& file, QSize size) {
    constexpr long long kMostPixelsInAByte = 8 * 1032;  // one bit a pixel, deflated as far as can be
    if (!files::exists(file)) return {};
    QImageReader reader(QString::fromStdString(files::toMachine(file)));
    reader.setDecideFormatFromContent(true);
    reader.setAutoTransform(true);
    // Qt would try every decoder that the machine has.
    const auto isFormat = [&](const PictureKind& kind) { return reader.format() == kind.name.data(); };
    if (std::ranges::none_of(kPictureKinds, isFormat)) return {};
    QSize claimed = reader.size();
    if (reader.format() == "gif") {
        ImageDetails header;  // of the whole picture, which the reader fills; it tells the size of the first frame
        header.ReadImageInfo(file);
        claimed = claimed.expandedTo({header.Width, header.Height});
    }
    const long long pixels = 1LL * claimed.width() * claimed.height();
    if (pixels > files::size(file) * kMostPixelsInAByte) return {};
    const int megabytes = mostMegabytes(files::size(file));
    if (size.isValid() && reader.format() == "jpeg") {
        // Qt's limit would see the small picture only, while the decoder may need room for the whole one.
        if (4 * pixels >> 20 > megabytes) return {};
        reader.setScaledSize(reader.transformation() & QImageIOHandler::TransformationRotate90 ? size.transposed()
                                                                                               : size);
    }
    QImage picture = reader.format() == "jpeg" ? readCmyk(file, reader.transformation()) : QImage();
    if (picture.isNull()) {
        const int usualLimit = QImageReader::allocationLimit();
        QImageReader::setAllocationLimit(megabytes);
        picture = reader.read();
        QImageReader::setAllocationLimit(usualLimit);
    }
    if (!size.isValid() || picture.isNull()) return picture;
    return picture.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}

std::string whyNoPicture(const std::string& file) {
    return files::exists(file) ? "The file cannot be read as a picture." : "File not found.";
}

QPixmap gLoadPicture(const std::string& file, QSize size, bool keepRatio, qreal pixelRatio) {
    const QImage image = readPicture(file);
    if (image.isNull()) throw RuntimeError(errors::kOwnText, "Error loading picture " + files::shown(file));
    return onWhite(image, size, keepRatio, pixelRatio);
}

QPixmap onWhite(const QImage& image, QSize size, bool keepRatio, qreal pixelRatio) {
    if (size.isEmpty()) size = image.size();

    QPixmap canvas(size * pixelRatio);
    canvas.setDevicePixelRatio(pixelRatio);
    canvas.fill(Qt::white);
    const QSize drawn = keepRatio ? QSizeF(image.size()).scaled(size, Qt::KeepAspectRatio).toSize() : size;
    QRect place(QPoint((size.width() - drawn.width()) / 2, (size.height() - drawn.height()) / 2), drawn);
    QPainter painter(&canvas);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    // Scaled by the image: a painter that shrinks a picture looks at four of its pixels only.
    painter.drawImage(place, image.scaled(drawn * pixelRatio, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
    return canvas;
}

void gLoadPicture_Image(const std::string& file, QLabel& image) {
    image.setPixmap(gLoadPicture(file, image.contentsRect().size(), false, image.devicePixelRatioF()));
}

void gLoadPicture_PictureBox(const std::string& file, QLabel& box, bool fit) {
    if (fit) return gLoadPicture_Image(file, box);
    box.setPixmap(gLoadPicture(file));
}

}  // namespace modPNGlibrary
