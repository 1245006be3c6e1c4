#include "shell/windows/Workspace.h"

#include <QPainter>
#include <algorithm>

#include "common/ProgramSettings.h"
#include "platform/Files.h"
#include "platform/Numbers.h"
#include "platform/ui/Colours.h"

namespace {

constexpr QRgb kTransparent = qRgb(255, 0, 255);
constexpr int kMargin = 20;

QImage loaded(const char* name) {
    return QImage(QString::fromStdString(files::toMachine(program().gstAppPath + "system\\" + name)));
}

}  // namespace

Workspace::Workspace(QWidget* parent)
    : QMdiArea(parent), foreground_(loaded("testBack.bmp")), fill_(loaded("testFillBack.bmp")) {
    setHorizontalScrollBarPolicy(Qt::ScrollBarAsNeeded);
    setVerticalScrollBarPolicy(Qt::ScrollBarAsNeeded);
    foreground_.convertTo(QImage::Format_ARGB32_Premultiplied);
    auto* const pixels = reinterpret_cast<QRgb*>(foreground_.bits());
    std::replace(pixels, pixels + foreground_.sizeInBytes() / 4, kTransparent, QRgb());
}

QRect Workspace::placeOf(QSize foreground, QSize area) {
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

void Workspace::PaintClientBackground() {
    const QSize area = contentsRect().size();
    picture_ = {};
    if (foreground_.isNull() || fill_.isNull() || area.isEmpty()) return;
    const qreal ratio = devicePixelRatioF();
    picture_ = QPixmap::fromImage(fill_.scaled(area * ratio));
    picture_.setDevicePixelRatio(ratio);
    QPainter painter(&picture_);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    const QRect place = placeOf(foreground_.size(), area);
    if (place.isValid()) painter.drawImage(place, foreground_);
}

void Workspace::resizeEvent(QResizeEvent* event) {
    QMdiArea::resizeEvent(event);
    PaintClientBackground();
}

void Workspace::paintEvent(QPaintEvent*) {
    QPainter painter(viewport());
    if (picture_.isNull()) painter.fillRect(viewport()->rect(), ui::colour(ui::kWorkspaceGrey));
    painter.drawPixmap(0, 0, picture_);
}

// The picture stands still while the windows on it move.
void Workspace::scrollContentsBy(int dx, int dy) {
    QMdiArea::scrollContentsBy(dx, dy);
    viewport()->update();
}
