// The frame's inner area: holds the project windows and shows a picture behind them.
#pragma once

#include <QImage>
#include <QMdiArea>
#include <QPixmap>

class Workspace : public QMdiArea {
  public:
    explicit Workspace(QWidget* parent = nullptr);

  protected:
    void resizeEvent(QResizeEvent* event) override;
    void paintEvent(QPaintEvent* event) override;
    void scrollContentsBy(int dx, int dy) override;

  private:
    void PaintClientBackground();

    QImage foreground_;
    QImage fill_;      // stretched over the whole area
    QPixmap picture_;  // both, composed when the size changes; null when one of them is missing
};
