// Composes pictures of a window's size to stand behind its content: a fill stretched over the whole, a foreground in
// the middle or as tiles. Magenta in a foreground lets through what lies below.
#pragma once

#include <QImage>
#include <QPixmap>
#include <QWidget>

namespace background {

// The foreground as it is drawn, without its magenta.
QImage foreground(const QString& file);
// Where a foreground stands in an area: in the middle, made smaller when it comes too near to the edges.
QRect placeOf(QSize foreground, QSize area);

QPixmap StretchToBackground(const QWidget& target, const QImage& fill);
QPixmap CenterForegroundOnBackground(const QWidget& target, const QImage& foreground, const QImage& fill);
QPixmap TileForegroundOnBackground(const QWidget& target, const QImage& foreground, const QImage& fill);
// Over what the window shows at the moment.
QPixmap CenterForeground(QWidget& target, const QImage& foreground);
QPixmap TileForeground(QWidget& target, const QImage& foreground);

}  // namespace background
