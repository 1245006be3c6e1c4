#include "editor/panels/windows/fields/LinkLabel.h"

#include <QStyleOption>
#include <QStylePainter>

#include "platform/ui/Text.h"

namespace {

constexpr int kMargin = 2;

}  // namespace

LinkLabel::LinkLabel() {
    setCursor(Qt::PointingHandCursor);
    setAttribute(Qt::WA_Hover);
}

void LinkLabel::setCaption(std::string_view caption) {
    setText(ui::readable(caption).replace("&", "&&"));
}

void LinkLabel::setWarning(bool warning) {
    warning_ = warning;
    update();
}

QFont LinkLabel::look(bool bold) const {
    QFont underlined = font();
    underlined.setUnderline(true);
    underlined.setBold(bold);
    return underlined;
}

// With room for the bold text, so that nothing moves under the pointer.
QSize LinkLabel::sizeHint() const {
    return QFontMetrics(look(true)).size(Qt::TextShowMnemonic, text()) + 2 * QSize(kMargin, kMargin);
}

QColor LinkLabel::colourOn(const QPalette& ground, bool warning) {
    if (ground.color(QPalette::Window).lightness() >= 128) return warning ? Qt::red : Qt::blue;
    return warning ? QColor(255, 130, 130) : QColor(130, 180, 255);
}

void LinkLabel::paintEvent(QPaintEvent*) {
    QStylePainter painter(this);
    painter.setFont(look(underMouse()));
    painter.setPen(colourOn(palette(), warning_));
    painter.drawText(rect().adjusted(kMargin, 0, 0, 0), Qt::AlignVCenter | Qt::TextShowMnemonic, text());
    if (!hasFocus()) return;
    QStyleOptionFocusRect focus;
    focus.initFrom(this);
    painter.drawPrimitive(QStyle::PE_FrameFocusRect, focus);
}
