#include "platform/ui/Colours.h"

#include <QGuiApplication>
#include <QPalette>
#include <QWidget>

namespace ui {
namespace {

QColor systemColour(int index) {
    switch (index) {
        case 5:
            return QGuiApplication::palette().color(QPalette::Base);
        case 8:
            return QGuiApplication::palette().color(QPalette::Text);
        case 12:
            return {0x6E, 0x6E, 0x6E};  // readable on white
        case 13:
            return QGuiApplication::palette().color(QPalette::Highlight);
        case 14:
            return QGuiApplication::palette().color(QPalette::HighlightedText);
        case 18:
            return QGuiApplication::palette().color(QPalette::ButtonText);
        default:
            return QGuiApplication::palette().color(QPalette::Window);
    }
}

void setColour(QWidget* widget, QPalette::ColorRole role, Long number) {
    const QColor wanted = colour(number);
    QPalette palette = widget->palette();
    if (palette.color(role) == wanted) return;
    palette.setColor(role, wanted);
    widget->setPalette(palette);
}

}  // namespace

bool isDarkDesktop() {
    const QPalette colours = QGuiApplication::palette();
    return colours.color(QPalette::Base).lightness() < colours.color(QPalette::Text).lightness();
}

QColor colour(Long number) {
    if (number < 0) return systemColour(number & 0xFF);
    return {number & 0xFF, number >> 8 & 0xFF, number >> 16 & 0xFF};
}

Long numberOf(const QColor& colour) {
    return colour.red() | colour.green() << 8 | colour.blue() << 16;
}

void setTextColour(QWidget* widget, Long number) {
    setColour(widget, widget->foregroundRole(), number);
}

void setBackColour(QWidget* widget, Long number) {
    widget->setAutoFillBackground(true);
    setColour(widget, widget->backgroundRole(), number);
}

}  // namespace ui
