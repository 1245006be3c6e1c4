#include "platform/ui/Icons.h"

#include <gtest/gtest.h>

#include <QApplication>
#include <QPalette>

TEST(Icons, HaveADoubleSizeAndFollowADarkDesktop) {
    const QIcon icon = ui::icon("tree-9");
    const auto isPicture = [&](qreal scale, const char* file) {
        QImage shown = icon.pixmap({16, 16}, scale).toImage(), wanted = QPixmap::fromImage(QImage(file)).toImage();
        wanted.setDevicePixelRatio(scale);
        return !shown.isNull() && shown == wanted;
    };
    EXPECT_TRUE(isPicture(1, ":/pictures/tree-9.png"));
    EXPECT_TRUE(isPicture(2, ":/pictures/tree-9@2x.png"));
    const QPalette light = QApplication::palette();
    QApplication::setPalette(QPalette(QColor(40, 40, 40)));
    EXPECT_TRUE(isPicture(2, ":/pictures/tree-9-dark@2x.png"));
    QApplication::setPalette(light);
}
