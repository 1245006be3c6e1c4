#include <gtest/gtest.h>

#include <QApplication>
#include <QCheckBox>
#include <QLineEdit>
#include <QListWidget>
#include <QRadioButton>
#include <QScopeGuard>

TEST(Style, EmptyControlsHaveAnEdgeOnEveryDesktop) {
    const auto back = qScopeGuard([before = QApplication::palette()] { QApplication::setPalette(before); });
    for (const QColor& window : {QColor(239, 239, 239), QColor(42, 46, 50)}) {
        QApplication::setPalette(QPalette(window));
        QCheckBox check;
        QRadioButton option;
        QLineEdit line;
        QListWidget list;
        for (QWidget* control : std::initializer_list<QWidget*>{&check, &option, &line, &list}) {
            control->resize(60, 40);
            const QImage shown = control->grab().toImage();
            int strongest = 0;  // of the differences between neighbours in the row through the middle
            for (int x = 1; x < shown.width(); ++x) {
                const int y = shown.height() / 2;
                strongest = std::max(strongest, std::abs(qGray(shown.pixel(x, y)) - qGray(shown.pixel(x - 1, y))));
            }
            EXPECT_GE(strongest, 40) << control->metaObject()->className() << " on " << window.name().toStdString();
        }
    }
}
