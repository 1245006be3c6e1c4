#include "platform/ui/Style.h"

#include <QPainter>
#include <QStyleOption>
#include <QToolButton>

namespace ui {
namespace {

QFont bold(QFont font) {
    font.setBold(true);
    return font;
}

}  // namespace

// The buttons of dialogs show their captions alone.
int Style::styleHint(StyleHint hint, const QStyleOption* option, const QWidget* widget,
                     QStyleHintReturn* result) const {
    return hint == SH_DialogButtonBox_ButtonsHaveIcons ? 0 : QProxyStyle::styleHint(hint, option, widget, result);
}

QSize Style::sizeFromContents(ContentsType type, const QStyleOption* option, const QSize& contents,
                              const QWidget* widget) const {
    const QSize size = QProxyStyle::sizeFromContents(type, option, contents, widget);
    if (type == CT_GroupBox) return size + QSize(contents.width() / 6, 0);  // for the bold title
    // Rows without pictures are as high as those of the course tree.
    return type == CT_ItemViewItem ? size.expandedTo({0, option->fontMetrics.height() + 4}) : size;
}

// The title of a frame in a dialog is bold, like that of a frame in a panel.
void Style::drawComplexControl(ComplexControl control, const QStyleOptionComplex* option, QPainter* painter,
                               const QWidget* widget) const {
    if (control == CC_GroupBox) painter->setFont(bold(painter->font()));
    QProxyStyle::drawComplexControl(control, option, painter, widget);
}

QRect Style::subControlRect(ComplexControl control, const QStyleOptionComplex* option, SubControl part,
                            const QWidget* widget) const {
    const auto* const frame = qstyleoption_cast<const QStyleOptionGroupBox*>(option);
    if (!frame || !widget) return QProxyStyle::subControlRect(control, option, part, widget);
    QStyleOptionGroupBox titled = *frame;
    titled.fontMetrics = QFontMetrics(bold(widget->font()));
    return QProxyStyle::subControlRect(control, &titled, part, widget);
}

// The arrow of a button with a menu stands beside the caption, not in the corner.
void Style::drawPrimitive(PrimitiveElement element, const QStyleOption* option, QPainter* painter,
                          const QWidget* widget) const {
    if (element != PE_IndicatorArrowDown || !qobject_cast<const QToolButton*>(widget)) {
        QProxyStyle::drawPrimitive(element, option, painter, widget);
        return;
    }
    QStyleOption arrow = *option;
    arrow.rect.moveCenter({option->rect.center().x() - 2, widget->rect().center().y()});
    QProxyStyle::drawPrimitive(element, &arrow, painter, widget);
}

}  // namespace ui
