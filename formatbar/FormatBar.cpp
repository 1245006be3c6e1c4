#include "formatbar/FormatBar.h"

#include "formatbar/ColourDialog.h"
#include "richtext/FernBox.h"

namespace Velbar {
namespace {

constexpr const char* kName = "Velbar";
constexpr int kSizes[] = {8, 9, 10, 11, 12, 14, 16, 18, 20, 22, 24, 28, 36, 48, 72};

}  // namespace

FormatBar::FormatBar(QWidget* parent) : FormatButtons(parent), sizes_(new ui::ComboBox) {
    const std::pair<QToolButton*, void (FormatBar::*)()> commands[] = {{chkBold, &FormatBar::bold},
                                                                       {chkItalic, &FormatBar::italic},
                                                                       {chkUnderline, &FormatBar::underline},
                                                                       {chkBullet, &FormatBar::bullet},
                                                                       {lblColour, &FormatBar::pickColour}};
    for (const auto& [button, method] : commands) {
        row->addWidget(button);
        ui::on(button, &QToolButton::clicked, this, kName, "Click", [this, run = method] { (this->*run)(); });
    }
    makeTabStop(chkBold);

    for (const int size : kSizes) sizes_->add(std::to_string(size), size);
    sizes_->setAccessibleName("Size");
    sizes_->setToolTip("Size");
    sizes_->setMinimumContentsLength(4);
    row->addSpacing(6);
    row->addWidget(sizes_);
    row->addStretch();
    // Only the user's choice: showing the size of the selection must not set it.
    ui::on(sizes_, &QComboBox::activated, this, kName, "changeSize",
           [this](int at) { changeSize(sizes_->dataOf(at)); });
    releaseBox();
}

void FormatBar::setBox(fernBox* box) {
    if (box_) box_->disconnect(this);
    box_ = box;
    if (box) {
        for (const auto event : {&fernBox::SelChange, &fernBox::change}) {
            ui::on(box, event, this, kName, "Selection", [this] { followSelection(); });
        }
        connect(box, &QObject::destroyed, this, [this] {
            box_ = nullptr;  // too little is left of it to be called
            releaseBox();
        });
    }
    setEnabled(box != nullptr);
    followSelection();
}

void FormatBar::bold() {
    toggle(&fernBox::SelBold, &fernBox::setSelBold);
}

void FormatBar::italic() {
    toggle(&fernBox::SelItalic, &fernBox::setSelItalic);
}

void FormatBar::underline() {
    toggle(&fernBox::SelUnderline, &fernBox::setSelUnderline);
}

void FormatBar::bullet() {
    toggle(&fernBox::SelBullet, &fernBox::setSelBullet);
}

void FormatBar::toggle(std::optional<bool> (fernBox::*has)() const, void (fernBox::*set)(bool)) {
    if (box_) (box_->*set)(!(box_->*has)().value_or(false));
    followSelection();
}

void FormatBar::changeCol(Long colour) {
    if (box_ && colour != Dialog::kCancelled) box_->setSelColor(colour);
    followSelection();
}

void FormatBar::changeSize(double points) {
    if (box_ && points > 0) box_->setSelFontSize(points);
    followSelection();
}

void FormatBar::pickColour() {
    if (!box_) return;
    Dialog dialog(window());
    dialog.changeCol(box_->SelColor().value_or(0));
    modVorl::DisplayModal(dialog);
    changeCol(dialog.endCol);
}

// What is mixed shows as off.
void FormatBar::followSelection() {
    const auto has = [this](std::optional<bool> (fernBox::*look)() const) { return box_ && (box_->*look)() == true; };
    showLook({.italic = has(&fernBox::SelItalic),
              .bold = has(&fernBox::SelBold),
              .underline = has(&fernBox::SelUnderline),
              .bullet = has(&fernBox::SelBullet),
              .colour = box_ ? box_->SelColor().value_or(0) : 0});
    showSize(box_ ? box_->SelFontSize() : std::nullopt);
}

// A size that the list does not offer shows all the same.
void FormatBar::showSize(std::optional<double> points) {
    const QString size = points ? QString::number(*points) : " ";
    sizes_->setPlaceholderText(size);
    sizes_->setRow(sizes_->findText(size));
    sizes_->update();
}

}  // namespace Velbar
