#include "richtext/Toolbar.h"

#include <QHBoxLayout>
#include <QKeyEvent>
#include <QPainter>

#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Icons.h"
#include "richtext/ColourPicker.h"

namespace {

// Shows its palette's text colour, which is that of the selected text.
class ColourButton : public QToolButton {
  protected:
    void paintEvent(QPaintEvent* event) override {
        QToolButton::paintEvent(event);
        QPainter painter(this);
        painter.setPen(palette().color(QPalette::WindowText));
        painter.setBrush(palette().color(foregroundRole()));
        painter.drawRect(rect().adjusted(5, 5, -6, -6));
    }
};

QFont signFont(bool italic, bool bold, bool underline) {
    QFont font("Times New Roman", 12);
    font.setItalic(italic);
    font.setBold(bold);
    font.setUnderline(underline);
    return font;
}

}  // namespace

Toolbar::Toolbar(TextView* text) : rtf(text), lblViewDesc(new QLabel) {
    auto* inside = new QHBoxLayout(this);
    inside->setContentsMargins(3, 2, 3, 2);
    inside->setSpacing(1);
    setMinimumHeight(32);  // in every view
    chkFont = {add(new QToolButton, "i", "Italic"), add(new QToolButton, "B", "Bold"),
               add(new QToolButton, "u", "Underline")};
    lblColour = add(new ColourButton, "", "Text Colour");
    chkBullet = add(new QToolButton, "", "Bullet");
    chkHyper = add(new QToolButton, "@", "Add a hyper link");
    chkFont[0]->setFont(signFont(true, false, false));
    chkFont[1]->setFont(signFont(false, true, false));
    chkFont[2]->setFont(signFont(false, false, true));
    chkHyper->setFont(signFont(false, true, false));
    chkBullet->setIcon(ui::icon("bullet"));
    lblColour->setCheckable(false);
    inside->addSpacing(6);
    inside->addWidget(lblViewDesc, 1);
    lblViewDesc->setWordWrap(true);

    // Each click changes the text; the button then shows what came of it.
    const auto onClick = [this](QToolButton* button, auto work) {
        ui::on(button, &QToolButton::clicked, this, "fernBox", "Toolbar", [this, work] {
            work();
            followSelection();
        });
    };
    onClick(chkFont[0], [this] { rtf->toggleItalic(); });
    onClick(chkFont[1], [this] { rtf->toggleBold(); });
    onClick(chkFont[2], [this] { rtf->toggleUnderline(); });
    onClick(lblColour, [this] { pickColour(); });
    onClick(chkBullet, [this] { rtf->toggleBullets(); });
    onClick(chkHyper, [this] { emit linkWanted(); });
    ui::on(rtf, &TextView::selected, this, "fernBox", "Selection", [this] { followSelection(); });
}

QToolButton* Toolbar::add(QToolButton* button, const char* sign, const char* tip) {
    button->setText(sign);
    button->setToolTip(tip);
    button->setAccessibleName(tip);
    button->setCheckable(true);
    button->setAutoRaise(true);
    button->setFocusPolicy(Qt::TabFocus);  // a click leaves the focus in the text
    button->setFixedSize(26, 26);
    button->setIconSize({16, 16});
    button->installEventFilter(this);
    layout()->addWidget(button);
    return button;
}

void Toolbar::makeTabStop(const QToolButton* stop) {
    for (QToolButton* button : buttons()) button->setFocusPolicy(button == stop ? Qt::TabFocus : Qt::NoFocus);
}

bool Toolbar::eventFilter(QObject* button, QEvent* event) {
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

void Toolbar::showView(View view) {
    for (QToolButton* button : {chkFont[0], chkFont[1], chkFont[2], lblColour, chkBullet}) {
        button->setVisible(view == kEditView);
    }
    chkHyper->setVisible(view == kLinksView);
    makeTabStop(view == kEditView ? chkFont[0] : chkHyper);
    const ViewLook& look = kViews[view];
    const QString rest = QString(look.description).mid(QString(look.title).size());
    QColor title = ui::colour(look.titleColour);
    if (palette().color(QPalette::WindowText).lightness() > palette().color(QPalette::Window).lightness()) {
        title.setHsl(title.hslHue(), title.hslSaturation(), 200);  // on a dark desktop
    }
    lblViewDesc->setText(QString("<span style='color:%1'>%2</span>%3").arg(title.name(), look.title, rest));
}

void Toolbar::followSelection() {
    const auto follow = [](QToolButton* button, std::optional<bool> on) {
        if (on) button->setChecked(*on);
    };
    follow(chkFont[0], rtf->common(&richtext::Format::italic));
    follow(chkFont[1], rtf->common(&richtext::Format::bold));
    follow(chkFont[2], rtf->common(&richtext::Format::underline));
    follow(chkBullet, rtf->commonBullet());
    chkHyper->setChecked(rtf->linkAtCaret().has_value());
    ui::setTextColour(lblColour, std::max(rtf->common(&richtext::Format::colour).value_or(0), 0));
}

void Toolbar::pickColour() {
    colSelect dialog(this);
    dialog.load();
    dialog.changeCol(std::max(rtf->common(&richtext::Format::colour).value_or(0), 0));
    if (modVorl::DisplayModal(dialog)) rtf->setColour(dialog.endCol);
}
