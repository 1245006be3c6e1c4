#include "common/windows/Pictures.h"

#include <QImageReader>
#include <QPainter>

#include "platform/Errors.h"
#include "platform/Files.h"

namespace modPNGlibrary {

QPixmap gLoadPicture(const std::string& file, QSize size, bool keepRatio, qreal pixelRatio) {
    QImageReader reader(QString::fromStdString(files::toMachine(file)));
    reader.setDecideFormatFromContent(true);
    const QImage image = reader.read();
    if (image.isNull()) throw RuntimeError(errors::kOwnText, "Error loading picture " + files::shown(file));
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
