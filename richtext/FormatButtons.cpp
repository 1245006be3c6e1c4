#include "richtext/FormatButtons.h"

#include <QKeyEvent>
#include <QPainter>

#include "platform/ui/Colours.h"
#include "platform/ui/Icons.h"

namespace {

// Shows its palette's text colour, which is that of the selected text.
class ColourButton : public QToolButton {
  protected:
    void paintEvent(QPaintEvent* event) override {
        QToolButton::paintEvent(event);
        QPainter painter(this);
        if (!isEnabled()) painter.setOpacity(0.3);
        painter.setPen(palette().color(QPalette::WindowText));
        painter.setBrush(palette().color(foregroundRole()));
        painter.drawRect(rect().adjusted(5, 5, -6, -6));
    }
};

}  // namespace

FormatButtons::FormatButtons(QWidget* parent)
    : QWidget(parent),
      row(new QHBoxLayout(this)),
      chkItalic(new QToolButton),
      chkBold(new QToolButton),
      chkUnderline(new QToolButton),
      chkBullet(new QToolButton),
      lblColour(new ColourButton) {
    row->setContentsMargins(3, 2, 3, 2);
    row->setSpacing(1);
    dress(chkItalic, "i", "Italic")->setFont(signFont(true, false, false));
    dress(chkBold, "B", "Bold")->setFont(signFont(false, true, false));
    dress(chkUnderline, "u", "Underline")->setFont(signFont(false, false, true));
    dress(chkBullet, "", "Bullet")->setIcon(ui::icon("bullet"));
    dress(lblColour, "", "Text Colour")->setCheckable(false);
    showLook({});  // black, also on a dark desktop
}

QFont FormatButtons::signFont(bool italic, bool bold, bool underline) {
    QFont font("Times New Roman", 12);
    font.setItalic(italic);
    font.setBold(bold);
    font.setUnderline(underline);
    return font;
}

QToolButton* FormatButtons::dress(QToolButton* button, const char* sign, const char* tip) {
    button->setText(sign);
    button->setToolTip(tip);
    button->setAccessibleName(tip);
    button->setCheckable(true);
    button->setAutoRaise(true);
    button->setFocusPolicy(Qt::TabFocus);  // a click leaves the focus in the text
    button->setFixedSize(26, 26);
    button->setIconSize({16, 16});
    button->installEventFilter(this);
    return button;
}

void FormatButtons::makeTabStop(const QToolButton* stop) {
    for (QToolButton* button : buttons()) button->setFocusPolicy(button == stop ? Qt::TabFocus : Qt::NoFocus);
}

bool FormatButtons::eventFilter(QObject* button, QEvent* event) {
    static const QMap<int, int> kSteps = {{Qt::Key_Left, -1}, {Qt::Key_Up, -1}, {Qt::Key_Right, 1}, {Qt::Key_Down, 1}};
    const int step = event->type() == QEvent::KeyPress ? kSteps.value(static_cast<QKeyEvent*>(event)->key()) : 0;
    if (step == 0) return false;
    QList<QToolButton*> shown = buttons();
    shown.removeIf([](const QToolButton* each) { return each->isHidden(); });
    QToolButton* const next = shown[(shown.indexOf(button) + step + shown.size()) % shown.size()];
    next->setFocus(Qt::TabFocusReason);
    makeTabStop(next);
    return true;
}

void FormatButtons::showLook(const Look& look) {
    const auto follow = [](QToolButton* button, std::optional<bool> on) {
        if (on) button->setChecked(*on);
    };
    follow(chkItalic, look.italic);
    follow(chkBold, look.bold);
    follow(chkUnderline, look.underline);
    follow(chkBullet, look.bullet);
    ui::setTextColour(lblColour, look.colour);
}
