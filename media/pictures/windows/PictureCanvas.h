// A picture in its own size, from the top left corner, for a window that draws over it.
#pragma once

#include <QImage>
#include <QScrollArea>
#include <QWidget>

// One of its pixels is one of the picture, at every scale of the screen.
class PictureCanvas : public QWidget {
  public:
    // The canvas in a box that scrolls when the picture is larger. The box owns it.
    QScrollArea* inScrollArea();
    // The canvas is large enough for `room`, too.
    void setPicture(const QImage& picture, QSize room = {});

  protected:
    virtual void paintOver(QPainter& painter) = 0;
    // A dashed line that shows on light and dark pictures alike.
    static void stroke(QPainter& painter, const QPainterPath& path, const QColor& colour,
                       Qt::PenStyle style = Qt::DashLine);

  private:
    void paintEvent(QPaintEvent* event) override;

    QImage picture_;
};
