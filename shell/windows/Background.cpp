#include "shell/windows/Background.h"

#include <QPainter>
#include <algorithm>

#include "platform/Numbers.h"

namespace background {
namespace {

constexpr QRgb kTransparent = qRgb(255, 0, 255);
constexpr int kMargin = 20;

void centre(QPixmap& picture, QSize area, const QImage& foreground) {
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    const QRect place = placeOf(foreground.size(), area);
    if (place.isValid()) painter.drawImage(place, foreground);
}

}  // namespace

QImage foreground(const QString& file) {
    QImage picture(file);
    picture.convertTo(QImage::Format_ARGB32_Premultiplied);
    auto* const pixels = reinterpret_cast<QRgb*>(picture.bits());
    std::replace(pixels, pixels + picture.sizeInBytes() / 4, kTransparent, QRgb());
    return picture;
}

QRect placeOf(QSize foreground, QSize area) {
    const QSize room = area - QSize(kMargin, kMargin);
    const QSize excess = foreground - room;
    double width = foreground.width();
    double height = foreground.height();
    if (excess.width() > 0 || excess.height() > 0) {
        const bool tooWide = excess.width() > excess.height();
        const double scale = tooWide ? room.width() / width : room.height() / height;
        width = tooWide ? room.width() : width * scale;
        height = tooWide ? height * scale : room.height();
    }
    const QSize drawn(static_cast<int>(number::rounded(width)), static_cast<int>(number::rounded(height)));
    return {{area.width() / 2 - drawn.width() / 2, area.height() / 2 - drawn.height() / 2}, drawn};
}

QPixmap StretchToBackground(const QWidget& target, const QImage& fill) {
    const qreal ratio = target.devicePixelRatioF();
    QPixmap picture = QPixmap::fromImage(fill.scaled(target.contentsRect().size() * ratio));
    picture.setDevicePixelRatio(ratio);
    return picture;
}

QPixmap CenterForegroundOnBackground(const QWidget& target, const QImage& foreground, const QImage& fill) {
    QPixmap picture = StretchToBackground(target, fill);
    centre(picture, target.contentsRect().size(), foreground);
    return picture;
}

QPixmap TileForegroundOnBackground(const QWidget& target, const QImage& foreground, const QImage& fill) {
    QPixmap picture = StretchToBackground(target, fill);
    QPainter(&picture).drawTiledPixmap(target.contentsRect(), QPixmap::fromImage(foreground));
    return picture;
}

QPixmap CenterForeground(QWidget& target, const QImage& foreground) {
    QPixmap picture = target.grab(target.contentsRect());
    centre(picture, target.contentsRect().size(), foreground);
    return picture;
}

QPixmap TileForeground(QWidget& target, const QImage& foreground) {
    const QRect area = target.contentsRect();
    if (placeOf(foreground.size(), area.size()).size() != foreground.size())
        return CenterForeground(target, foreground);
    // Every tile lets through what lies below the first one.
    QPixmap tile = target.grab({area.topLeft(), foreground.size()});
    QPainter(&tile).drawImage(0, 0, foreground);
    QPixmap picture(area.size() * tile.devicePixelRatio());
    picture.setDevicePixelRatio(tile.devicePixelRatio());
    QPainter(&picture).drawTiledPixmap(QRect({0, 0}, area.size()), tile);
    return picture;
}

}  // namespace background
