#include "platform/ui/Controls.h"

#include <QMouseEvent>
#include <QScopedValueRollback>
#include <QStyleOptionTab>
#include <algorithm>

#include "platform/Errors.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/Text.h"

namespace ui {

// --- ComboBox ------------------------------------------------------------------------------------------------------

ComboBox::ComboBox(QWidget* parent) : QComboBox(parent) {
    setFocusPolicy(Qt::StrongFocus);
    connect(this, &QComboBox::currentIndexChanged, this, &ComboBox::changed);
    connect(this, &QComboBox::activated, this, [this](int row) {
        if (row == std::exchange(rowWhenOpened_, -2)) emit changed();
    });
}

void ComboBox::clear() {
    const QSignalBlocker silent(this);
    QComboBox::clear();
}

void ComboBox::add(std::string_view text, int itemData) {
    const QSignalBlocker silent(this);
    const int selected = row();
    addItem(toQt(text), itemData);
    if (selected == -1) setCurrentIndex(-1);  // the first row selects itself
}

void ComboBox::setRow(int row) {
    if (row != -1) checkRow(row);
    setCurrentIndex(row);
}

int ComboBox::dataOf(int row) const {
    checkRow(row);
    return itemData(row).toInt();
}

std::string ComboBox::textOf(int row) const {
    checkRow(row);
    return fromQt(itemText(row));
}

void ComboBox::checkRow(int row) const {
    if (row < 0 || row >= count()) throw RuntimeError(errors::kInvalidArgument);
}

void ComboBox::showPopup() {
    rowWhenOpened_ = row();
    emit opened();
    QComboBox::showPopup();
}

// A panel that scrolls under the pointer must not change its lists.
void ComboBox::wheelEvent(QWheelEvent* event) {
    event->ignore();
}

// --- CheckBox, OptionGroup, Label ----------------------------------------------------------------------------------

CheckBox::CheckBox(std::string_view caption, QWidget* parent) : QCheckBox(toQt(caption), parent) {
    connect(this, &QCheckBox::toggled, this, &CheckBox::changed);
}

OptionGroup::OptionGroup(QObject* parent) : QButtonGroup(parent) {
    connect(this, &QButtonGroup::idToggled, this, [this](int, bool on) {
        if (on) emit changed();
    });
}

QRadioButton* OptionGroup::add(std::string_view caption) {
    auto* option = new QRadioButton(toQt(caption));
    addButton(option, static_cast<int>(buttons().size()));
    return option;
}

void OptionGroup::setValue(int option) {
    if (!button(option)) throw RuntimeError(errors::kOutsideList);
    button(option)->setChecked(true);
}

Label::Label(std::string_view caption, QWidget* parent) : QLabel(parent) {
    setTextFormat(Qt::PlainText);
    setCaption(caption);
}

void Label::setCaption(std::string_view caption) {
    caption_ = caption;
    const QString marked = readable(caption);
    QString plain = marked;
    for (qsizetype at = plain.indexOf('&'); at >= 0; at = plain.indexOf('&', at + 1)) plain.remove(at, 1);
    if (!buddy()) return setText(plain);
    setText(marked);                    // a label with a buddy reads the "&" itself, as a button does
    buddy()->setAccessibleName(plain);  // screen readers do not find the label of every control by themselves
    if (isVisible()) giveAccessKeys(this);
}

void Label::setField(QWidget* field) {
    QWidget* part = field->focusProxy();  // a control with parts has one that takes the keys
    setBuddy(part ? part : field);
    // Qt measures an underlined access key with its kerning and draws it without, which cuts the last letter.
    QFont unkerned = font();
    unkerned.setKerning(false);
    setFont(unkerned);
    setCaption(std::string(caption_));
}

// --- TabStrip ------------------------------------------------------------------------------------------------------

TabStrip::TabStrip(QWidget* parent) : QTabBar(parent) {
    setExpanding(false);
    setDrawBase(true);
    connect(this, &QTabBar::currentChanged, this, [this](int index) {
        if (!filling_) take(index + 1);
    });
}

void TabStrip::clear() {
    const QScopedValueRollback started(filling_, true);
    while (count() > 0) removeTab(count() - 1);
    selected_ = 0;
}

void TabStrip::add(std::string_view caption, const QIcon& picture) {
    const QScopedValueRollback started(filling_, true);
    addTab(picture, toQt(caption));
}

void TabStrip::select(int tab) {
    if (tab < 1 || tab > count()) throw RuntimeError(errors::kOutsideList);
    setCurrentIndex(tab - 1);
    take(currentIndex() + 1);  // Qt takes the first tab of a new strip for selected already
}

void TabStrip::take(int tab) {
    if (tab == selected_) return;
    selected_ = tab;
    update();
    emit changed();
}

void TabStrip::initStyleOption(QStyleOptionTab* option, int index) const {
    QTabBar::initStyleOption(option, index);
    if (selected_ == 0) option->state &= ~QStyle::State_Selected;
}

void TabStrip::mousePressEvent(QMouseEvent* event) {
    if (event->button() != Qt::LeftButton) return;
    const int tab = tabAt(event->position().toPoint()) + 1;
    QTabBar::mousePressEvent(event);
    if (tab > 0 && currentIndex() == tab - 1) take(tab);
    if (tab > 0) emit clicked();
}

void TabStrip::wheelEvent(QWheelEvent* event) {
    event->ignore();
}

// --- The others ----------------------------------------------------------------------------------------------------

void ProgressBar::setValue(int value) {
    QProgressBar::setValue(std::clamp(value, minimum(), std::max(minimum(), maximum())));
}

void ProgressBar::step() {
    if (value() >= maximum() - 1) setMaximum(maximum() + 1);
    setValue(value() + 1);
}

StatusBar::StatusBar(QWidget* parent) : QStatusBar(parent), panel_(new QLabel) {
    panel_->setTextFormat(Qt::PlainText);
    panel_->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);  // a long path must not widen the window
    panel_->installEventFilter(this);
    setContentsMargins(4, 0, 0, 0);
    addWidget(panel_, 1);
}

void StatusBar::setText(std::string_view text) {
    text_ = text;
    setHint(panel_, text);
    fit();
}

void StatusBar::fit() {
    panel_->setText(panel_->fontMetrics().elidedText(readable(text_), Qt::ElideMiddle, panel_->width()));
}

bool StatusBar::eventFilter(QObject* watched, QEvent* event) {
    if (watched == panel_ && event->type() == QEvent::Resize) fit();
    return QStatusBar::eventFilter(watched, event);
}

Timer::Timer(int milliseconds, QObject* parent) : QTimer(parent) {
    setInterval(milliseconds);
}

void Timer::setEnabled(bool enabled) {
    if (enabled != isActive()) enabled ? start() : stop();
}

void addRow(QFormLayout& rows, std::string_view caption, QWidget& field) {
    auto* label = new Label(caption);
    label->setField(&field);
    rows.addRow(label, &field);
}

void setHint(QWidget* widget, std::string_view text) {
    widget->setToolTip(asHint(readable(text)));
}

}  // namespace ui
