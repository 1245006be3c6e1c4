#include "platform/ui/Style.h"

#include <QGroupBox>
#include <QPainter>
#include <QStyleOption>
#include <QToolButton>

#include "platform/ui/Colours.h"

namespace ui {
namespace {

constexpr int kBelowTitle = 4, kBesideTitle = 8, kBesideCaption = 12, kMenuArrow = 12;
constexpr int kBetweenFields = 6, kBetweenFrames = 10, kBetweenColumns = 16, kAboveButtons = 14;

QFont bold(QFont font) {
    font.setBold(true);
    return font;
}

QSize titleOf(const QStyleOptionGroupBox& frame, const QWidget* widget) {
    const QFontMetrics letters(bold(widget ? widget->font() : QFont()));
    return letters.size(Qt::TextShowMnemonic, frame.text);
}

// Edges are drawn in a darker tone of the window, which nobody sees on a dark desktop.
template <class Option>
Option withEdges(Option option) {
    const QColor window = option.palette.color(QPalette::Window), text = option.palette.color(QPalette::WindowText);
    const auto between = [](int from, int to) { return from + (to - from) * 3 / 10; };
    const QColor edge(between(window.red(), text.red()), between(window.green(), text.green()),
                      between(window.blue(), text.blue()));
    option.palette.setColor(QPalette::Window, edge.lighter(140));
    return option;
}

}  // namespace

// The buttons of dialogs show their captions alone.
int Style::styleHint(StyleHint hint, const QStyleOption* option, const QWidget* widget,
                     QStyleHintReturn* result) const {
    return hint == SH_DialogButtonBox_ButtonsHaveIcons ? 0 : QProxyStyle::styleHint(hint, option, widget, result);
}

int Style::pixelMetric(PixelMetric metric, const QStyleOption* option, const QWidget* widget) const {
    switch (metric) {
        case PM_LayoutHorizontalSpacing:
        case PM_LayoutVerticalSpacing:
            return -1;  // see layoutSpacing
        case PM_LayoutLeftMargin:
        case PM_LayoutRightMargin:
        case PM_LayoutTopMargin:
        case PM_LayoutBottomMargin:
            if (qobject_cast<const QGroupBox*>(widget)) return 0;  // its contents begin below its title
            break;
        default:
            break;
    }
    return QProxyStyle::pixelMetric(metric, option, widget);
}

// Frames stand further apart than the fields in them, and so do the buttons that end a dialog.
int Style::layoutSpacing(QSizePolicy::ControlType first, QSizePolicy::ControlType second, Qt::Orientation orientation,
                         const QStyleOption*, const QWidget*) const {
    const bool isFrame = first == QSizePolicy::GroupBox || second == QSizePolicy::GroupBox;
    if (orientation == Qt::Horizontal) return isFrame ? kBetweenColumns : kBetweenFields;
    return second == QSizePolicy::ButtonBox ? kAboveButtons : isFrame ? kBetweenFrames : kBetweenFields;
}

QSize Style::sizeFromContents(ContentsType type, const QStyleOption* option, const QSize& contents,
                              const QWidget* widget) const {
    if (const auto* const frame = qstyleoption_cast<const QStyleOptionGroupBox*>(option))
        return titleOf(*frame, widget) + QSize(0, kBelowTitle);
    const QSize size = QProxyStyle::sizeFromContents(type, option, contents, widget);
    if (type == CT_PushButton) return size.expandedTo({contents.width() + 2 * kBesideCaption, 0});
    // Rows without pictures are as high as those of the course tree.
    return type == CT_ItemViewItem ? size.expandedTo({0, option->fontMetrics.height() + 4}) : size;
}

// A titled frame is a bold title with a rule behind it, as in a panel.
QRect Style::subControlRect(ComplexControl control, const QStyleOptionComplex* option, SubControl part,
                            const QWidget* widget) const {
    const auto* const frame = qstyleoption_cast<const QStyleOptionGroupBox*>(option);
    if (!frame || part == SC_GroupBoxFrame) return QProxyStyle::subControlRect(control, option, part, widget);
    const QSize title = titleOf(*frame, widget);
    if (part == SC_GroupBoxContents) return frame->rect.adjusted(0, title.height() + kBelowTitle, 0, 0);
    return visualRect(frame->direction, frame->rect, {frame->rect.topLeft(), title});
}

void Style::drawComplexControl(ComplexControl control, const QStyleOptionComplex* option, QPainter* painter,
                               const QWidget* widget) const {
    const auto* const frame = qstyleoption_cast<const QStyleOptionGroupBox*>(option);
    if (!frame) {
        QProxyStyle::drawComplexControl(control, option, painter, widget);
        return;
    }
    const QRect title = proxy()->subControlRect(control, option, SC_GroupBoxLabel, widget);
    painter->save();
    painter->setFont(bold(painter->font()));
    painter->setPen(frame->textColor);
    painter->drawText(title, Qt::TextShowMnemonic | Qt::AlignVCenter, frame->text);
    painter->setPen(frame->palette.color(QPalette::Mid));
    painter->drawLine(title.right() + kBesideTitle, title.center().y(), frame->rect.right(), title.center().y());
    painter->restore();
}

// A line marks the tab that is selected; its shade alone is hard to tell on a dark desktop.
void Style::drawControl(ControlElement element, const QStyleOption* option, QPainter* painter,
                        const QWidget* widget) const {
    if (const auto* const item = qstyleoption_cast<const QStyleOptionMenuItem*>(option)) {
        // Qt takes the size of a caption from its store of fonts, where a text that is shown enlarged may have left the
        // same letters as smaller ones. This hint changes no letter, but keeps those of menus apart.
        QStyleOptionMenuItem own = *item;
        own.font.setStyleHint(QFont::System, own.font.styleStrategy());
        QProxyStyle::drawControl(element, &own, painter, widget);
        return;
    }
    QProxyStyle::drawControl(element, option, painter, widget);
    const auto* const tab = element == CE_TabBarTabShape ? qstyleoption_cast<const QStyleOptionTab*>(option) : nullptr;
    if (!tab || !(tab->state & State_Selected)) return;
    QRect line(tab->rect.left() + 1, tab->rect.top(), tab->rect.width() - 2, 2);
    if (tab->shape == QTabBar::RoundedSouth) line.moveBottom(tab->rect.bottom());
    painter->fillRect(line, tab->palette.highlight());
}

void Style::drawPrimitive(PrimitiveElement element, const QStyleOption* option, QPainter* painter,
                          const QWidget* widget) const {
    const auto draw = [&](const QStyleOption& given) { QProxyStyle::drawPrimitive(element, &given, painter, widget); };
    const auto* const button = qstyleoption_cast<const QStyleOptionButton*>(option);
    if (element == PE_IndicatorArrowDown && qobject_cast<const QToolButton*>(widget)) {
        // The arrow of a button with a menu looks like that of a list that drops down.
        QStyleOption arrow = *option;
        arrow.rect = QRect(0, 0, kMenuArrow, kMenuArrow);
        arrow.rect.moveCenter({widget->width() - kMenuArrow, widget->rect().center().y()});
        draw(arrow);
    } else if ((element == PE_IndicatorCheckBox || element == PE_IndicatorRadioButton) && button && isDarkDesktop()) {
        draw(withEdges(*button));
    } else if ((element == PE_FrameLineEdit || element == PE_Frame) && isDarkDesktop()) {
        draw(withEdges(*option));
    } else {
        draw(*option);
    }
}

}  // namespace ui
