#include "designs/windows/DesignPreview.h"

#include <QGuiApplication>
#include <QPainter>
#include <algorithm>
#include <vector>

#include "common/windows/Pictures.h"
#include "output/DesignPictures.h"

namespace {

using Row = std::vector<const char*>;

constexpr QSize kPagePreview(540, 200);
constexpr int kUsualWidth = 800, kWidest = 2000;
constexpr int kGround = 40;  // shown beside the page
constexpr int kGap = 6;
const QColor kEdge(0x9A, 0xA7, 0xB4), kLines(0xD5, 0xDB, 0xE1);

QImage pictureIn(const std::string& folder, const std::string& name) {
    return name.empty() ? QImage() : modPNGlibrary::readPicture(files::joined(folder, name));
}

// Side by side, in the middle of the place's height.
void drawButtons(QPainter& painter, const std::string& folder, const Row& names, QRect place, Qt::Alignment side) {
    std::vector<QImage> buttons;
    int width = -kGap;
    for (const char* name : names) {
        const std::string file = modPage::Publish_FileExists(folder, name);
        QImage button = pictureIn(folder, file);
        if (button.isNull()) continue;
        button.setDevicePixelRatio(buttonDetails(folder, file).IsDouble ? 2 : 1);
        buttons.push_back(button);
        width += button.deviceIndependentSize().toSize().width() + kGap;
    }
    const int spare = std::max(0, place.width() - width);
    int left = place.left() + (side == Qt::AlignLeft ? 0 : side == Qt::AlignRight ? spare : spare / 2);
    for (const QImage& button : buttons) {
        const QSize size = button.deviceIndependentSize().toSize();
        painter.drawImage(left, place.top() + (place.height() - size.height()) / 2, button);
        left += size.width() + kGap;
    }
}

void drawTiled(QPainter& painter, QRect place, const QImage& tile) {
    if (!tile.isNull()) painter.drawTiledPixmap(place, QPixmap::fromImage(tile));
}

// In the design's own size, and in the proportions of `shape`.
QImage pagePicture(const std::string& folder, QSize shape, bool withButtons) {
    const BackgroundFiles names = modPage::Publish_CreatePreview_GetBackgrounds(folder);
    const QImage top = pictureIn(folder, names.stTopFile), bottom = pictureIn(folder, names.stBottomFile);
    const int width = top.isNull() ? kUsualWidth : std::min(top.width(), kWidest), whole = width + 2 * kGround;
    QImage picture(whole, whole * shape.height() / shape.width(), QImage::Format_RGB32);
    picture.fill(Qt::white);
    QPainter painter(&picture);
    drawTiled(painter, picture.rect(), pictureIn(folder, names.stTileFile));
    const QRect page = picture.rect().adjusted(kGround, kGround / 2, -kGround, -kGround / 2);
    const QRect bar(page.left(), page.bottom() + 1 - bottom.height(), width, bottom.height());
    painter.setClipRect(page);
    drawTiled(painter, page, pictureIn(folder, names.stRepeatFile));
    painter.drawImage(page.topLeft(), top);
    painter.drawImage(bar.topLeft(), bottom);

    const QRect text(QPoint(page.left() + kGround, page.top() + top.height() + kGround / 2),
                     bar.topRight() - QPoint(kGround, kGround / 2));
    for (int line = 0; line < 3; ++line) {
        painter.fillRect(text.left(), text.top() + 24 * line, text.width() * (8 - 2 * line) / 8, 10, kLines);
    }
    if (!withButtons) return picture;
    const QRect inBar = bar.adjusted(kGround / 2, 0, -kGround / 2, 0);
    drawButtons(painter, folder, {"btn_reset", "btn_ok"}, text.adjusted(0, text.height() - 40, 0, 0), Qt::AlignRight);
    drawButtons(painter, folder, {"exit", "print", "glossary", "help"}, inBar, Qt::AlignLeft);
    drawButtons(painter, folder, {"home", "backp", "nextp"}, inBar, Qt::AlignRight);
    return picture;
}

QImage buttonSheet(const std::string& folder) {
    QImage sheet(kPackagePicture, QImage::Format_RGB32);
    sheet.fill(Qt::white);
    QPainter painter(&sheet);
    const Row rows[] = {{"exit", "glossary"}, {"home", "tools", "back", "next", "nextp"}, {"btn_ok"}};
    QRect place(0, kGap, sheet.width(), (sheet.height() - 2 * kGap) / 3);
    for (const Row& row : rows) {
        drawButtons(painter, folder, row, place, Qt::AlignHCenter);
        place.translate(0, place.height());
    }
    return sheet;
}

QPixmap framed(const QImage& picture, QSize size, qreal pixelRatio) {
    QPixmap canvas(size * pixelRatio);
    canvas.fill(Qt::white);
    QPainter painter(&canvas);
    painter.setPen(kEdge);
    if (picture.isNull()) {
        painter.drawText(canvas.rect(), Qt::AlignCenter, "No picture");
    } else {
        const QImage scaled = picture.scaled(canvas.size(), Qt::KeepAspectRatio, Qt::SmoothTransformation);
        painter.drawImage(canvas.rect().center() - scaled.rect().center(), scaled);
    }
    painter.drawRect(canvas.rect().adjusted(0, 0, -1, -1));
    painter.end();
    canvas.setDevicePixelRatio(pixelRatio);
    return canvas;
}

}  // namespace

QPixmap packagePicture(PackageKind kind, const std::string& folder, qreal pixelRatio) {
    const QImage picture = kind == PackageKind::Menu      ? pictureIn(folder, "menu.png")
                           : kind == PackageKind::Buttons ? buttonSheet(folder)
                                                          : pagePicture(folder, kPackagePicture, false);
    return framed(picture, kPackagePicture, pixelRatio);
}

QIcon packageIcon(PackageKind kind, const std::string& folder, qreal pixelRatio) {
    QPixmap picture = packagePicture(kind, folder, pixelRatio);
    QIcon icon(picture);
    QPainter painter(&picture);
    painter.setPen(QPen(QGuiApplication::palette().highlight(), kGap));
    painter.drawRect(QRect({}, kPackagePicture));
    painter.end();
    icon.addPixmap(picture, QIcon::Selected);
    return icon;
}

PagePreview::PagePreview() {
    setAlignment(Qt::AlignCenter);
    setAccessibleName("A page in this design");
}

void PagePreview::showDesign(const std::string& folder) {
    setPixmap(framed(pagePicture(folder, kPagePreview, true), kPagePreview, devicePixelRatioF()));
}
