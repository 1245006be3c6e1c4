#include <gtest/gtest.h>

#include <QApplication>
#include <QCheckBox>
#include <QLineEdit>
#include <QListWidget>
#include <QMenu>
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

TEST(Style, AMenuShowsItsCaptionsAsLargeAsItsShortcuts) {
    // On a device of double resolution, half the points make the same letters. Enlarged texts are shown so.
    QFont half(QApplication::font().family());
    half.setPointSizeF(8.5);
    QImage sharp(1, 1, QImage::Format_RGB32);
    sharp.setDotsPerMeterX(2 * sharp.dotsPerMeterX());
    sharp.setDotsPerMeterY(2 * sharp.dotsPerMeterY());
    EXPECT_GT(QFontMetrics(half, &sharp).height(), 0);

    QMenu menu;
    menu.setFont(QFont(half.family(), 17));
    menu.addAction("Ctrl+K")->setShortcut(QKeySequence("Ctrl+K"));
    menu.resize(menu.sizeHint());
    const QImage shown = menu.grab().toImage();
    const auto rowsOfLetters = [&shown](int from, int to) {
        int rows = 0;
        for (int y = 4; y < shown.height() - 4; ++y) {
            int x = from;
            while (x < to && qGray(shown.pixel(x, y)) > 128) ++x;
            rows += x < to;
        }
        return rows;
    };
    const int middle = shown.width() / 2;  // an access key has its line, too
    EXPECT_NEAR(rowsOfLetters(4, middle), rowsOfLetters(middle, shown.width() - 4), 2);
}
