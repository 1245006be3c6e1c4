#include "shell/windows/Workspace.h"

#include <QPainter>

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
    foreground_.setAlphaChannel(foreground_.createMaskFromColor(kTransparent, Qt::MaskOutColor));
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

// Composed when the size changes, so that painting only copies.
void Workspace::PaintClientBackground() {
    const QSize area = contentsRect().size();
    if (foreground_.isNull() || fill_.isNull() || area.isEmpty()) {
        setBackground(ui::colour(ui::kWorkspaceGrey));
        return;
    }
    QPixmap picture(area * devicePixelRatioF());
    picture.setDevicePixelRatio(devicePixelRatioF());
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.drawImage(QRect({}, area), fill_);
    const QRect place = placeOf(foreground_.size(), area);
    if (place.isValid()) painter.drawImage(place, foreground_);
    painter.end();
    setBackground(picture);
}

void Workspace::resizeEvent(QResizeEvent* event) {
    QMdiArea::resizeEvent(event);
    PaintClientBackground();
}

// The picture stands still while the windows on it move.
void Workspace::scrollContentsBy(int dx, int dy) {
    QMdiArea::scrollContentsBy(dx, dy);
    viewport()->update();
}
