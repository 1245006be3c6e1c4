#include "common/windows/ProgressWindow.h"

#include <QEvent>
#include <QVBoxLayout>
#include <algorithm>

#include "platform/Questions.h"
#include "platform/ui/Application.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Form.h"

namespace {
constexpr Long kPaleYellow = 0xC0FFFF;
constexpr int kWidth = 6375 / ui::kTwipsPerPixel;
}  // namespace

frmProgressBar::frmProgressBar(QWidget* owner, std::string_view caption, int steps) : QFrame(owner), lblPrime(caption) {
    setFrameStyle(QFrame::Box | QFrame::Plain);
    setAutoFillBackground(true);
    ui::setBackColour(this, kPaleYellow);
    ui::setTextColour(this, 0);
    frmProgressBar::setMaximum(steps);
    PBprime.setTextVisible(false);

    auto* column = new QVBoxLayout(this);
    column->addWidget(&lblPrime);
    column->addWidget(&PBprime);
    column->addWidget(&lblSecond);
    column->addWidget(&PBsecond);
    column->addWidget(&BtnHalt, 0, Qt::AlignHCenter);
    PBsecond.setTextVisible(false);
    BtnHalt.hide();
    ui::on(&BtnHalt, &QPushButton::clicked, this, "frmProgressBar", "BtnHalt_Click", [this] {
        if (questions::confirmLoss("Do you want to halt this count?", "Halt Procedure")) gbHaltRequested = true;
    });
    owner->installEventFilter(this);
    showSecondary(false);
    show();
    letEventsRun();
}

void frmProgressBar::showSecondary(bool show) {
    lblSecond.setVisible(show);
    PBsecond.setVisible(show);
    fit();
}

void frmProgressBar::offerHalt() {
    BtnHalt.show();
    BtnHalt.setFocus(Qt::PopupFocusReason);
    fit();
}

void frmProgressBar::resetAll() {
    for (ui::Label* label : {&lblPrime, &lblSecond}) label->setCaption("");
    for (ui::ProgressBar* bar : {&PBprime, &PBsecond}) bar->setValue(0);
}

void frmProgressBar::setMaximum(int steps) {
    PBprime.setMaximum(steps);
    PBprime.setValue(0);
}

void frmProgressBar::text(const std::string& text) {
    lblPrime.setCaption(text);
    letEventsRun();
}

void frmProgressBar::step() {
    PBprime.step();
    letEventsRun();
}

void frmProgressBar::letEventsRun() {
    ui::letEventsRun();
}

bool frmProgressBar::eventFilter(QObject*, QEvent* event) {
    if (event->type() == QEvent::Resize) centre();
    return false;
}

void frmProgressBar::fit() {
    layout()->activate();
    resize(std::min(kWidth, parentWidget()->width()), sizeHint().height());
    centre();
}

void frmProgressBar::centre() {
    move((parentWidget()->width() - width()) / 2, (parentWidget()->height() - height()) / 2);
}
