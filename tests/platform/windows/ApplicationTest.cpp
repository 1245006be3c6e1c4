#include "platform/ui/Application.h"

#include <gtest/gtest.h>

#include <QPalette>

// The theme of the desktop has forgotten that colour.
TEST(Application, WhatAnEmptyBoxSaysCanBeReadOnADarkDesktop) {
    const QPalette light = QApplication::palette();
    QPalette dark(QColor(40, 40, 40));
    dark.setColor(QPalette::PlaceholderText, QColor(0, 0, 0, 128));
    QApplication::setPalette(dark);
    const QPalette settled = QApplication::palette();
    QApplication::setPalette(light);
    EXPECT_EQ(settled.color(QPalette::Base), dark.color(QPalette::Base));
    EXPECT_EQ(settled.color(QPalette::PlaceholderText).rgb(), dark.color(QPalette::Text).rgb());
}
