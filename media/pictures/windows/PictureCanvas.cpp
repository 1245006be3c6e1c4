#include "media/pictures/windows/PictureCanvas.h"

#include <QPaintEvent>
#include <QPainter>
#include <QPainterPath>

QScrollArea* PictureCanvas::inScrollArea() {
    auto* const area = new QScrollArea;
    area->setAccessibleName("Picture");
    area->setBackgroundRole(QPalette::Mid);
    area->setWidgetResizable(true);
    area->setWidget(this);
    return area;
}

void PictureCanvas::setPicture(const QImage& picture, QSize room) {
    // In a form of which a painter takes just the part that shows.
    picture_ =
        picture.convertToFormat(picture.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
    picture_.setDevicePixelRatio(1);  // Qt takes a file named "…@2x" for one of half the size
    setMinimumSize(picture.size().expandedTo(room));
    update();
}

void PictureCanvas::stroke(QPainter& painter, const QPainterPath& path, const QColor& colour, Qt::PenStyle style) {
    painter.strokePath(path, QPen(Qt::white, 1));
    painter.strokePath(path, QPen(colour, 1, style));
}

void PictureCanvas::paintEvent(QPaintEvent* event) {
    QPainter painter(this);
    const QRect part = event->rect().adjusted(-1, -1, 1, 1) & picture_.rect();
    if (!part.isEmpty()) {
        painter.fillRect(part, Qt::white);
        painter.setRenderHint(QPainter::SmoothPixmapTransform);
        painter.drawImage(part, picture_, part);
    }
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(0.5, 0.5);  // lines run through the middle of their pixels
    paintOver(painter);
}
