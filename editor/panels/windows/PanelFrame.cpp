#include "editor/panels/windows/PanelFrame.h"

#include <algorithm>

#include "editor/panels/windows/fields/RichTextField.h"
#include "platform/ui/Text.h"

namespace {

constexpr int kBetweenRows = 4;
// In characters: the longest label that stands before its field.
constexpr std::size_t kLongestLabel = 28;

int rowWith(const ui::ComboBox& list, int data, int otherwise) {
    const int row = list.findData(data);
    return row >= 0 ? row : std::min(otherwise, list.count() - 1);
}

}  // namespace

PanelFrame::PanelFrame(Binding& panel, const Caption& caption)
    : QWidget(&panel),
      panel_(panel),
      rows_(new QVBoxLayout),
      headingRow_(new QHBoxLayout),
      body_(new QHBoxLayout),
      heading_(new ui::Label) {
    QFont bold = font();
    bold.setBold(true);
    heading_->setFont(bold);
    follow(*heading_, caption);
    auto* const rule = new QFrame;
    rule->setFrameStyle(QFrame::HLine | QFrame::Plain);
    rule->setForegroundRole(QPalette::Mid);
    rule_ = rule;

    auto* const column = new QVBoxLayout(this);
    column->setContentsMargins({});
    column->setSpacing(kBetweenRows);
    column->addLayout(headingRow_);
    column->addLayout(body_, 1);
    body_->setSpacing(kBetweenCells);
    body_->addLayout(rows_, 1);
    rows_->setSpacing(kBetweenRows);
    rows_->addStretch();
    headingRow_->setSpacing(kBetweenCells);
    headingRow_->addWidget(heading_);
    headingRow_->addWidget(rule_, 1);
}

// --- Arrangement ---------------------------------------------------------------------------------------------------

PanelFrame& PanelFrame::beside() {
    staysInRow_ = true;
    return *this;
}

QHBoxLayout& PanelFrame::nextRow() {
    if (std::exchange(staysInRow_, false)) return *lastRow_;
    lastRow_ = new QHBoxLayout;
    lastRow_->setSpacing(kBetweenCells);
    lastRow_->addStretch();
    rows_->insertLayout(rows_->count() - 1, lastRow_);
    return *lastRow_;
}

void PanelFrame::add(const Caption& caption, QWidget* control, int share) {
    const std::string text = caption.text();
    const bool isFirst = !staysInRow_;
    if (isFirst) labelsAbove_ = share > 0 || text.size() > kLongestLabel;
    QHBoxLayout& row = nextRow();

    auto* const cell = new QWidget(this);
    auto* const inside = new QBoxLayout(labelsAbove_ ? QBoxLayout::TopToBottom : QBoxLayout::LeftToRight, cell);
    inside->setContentsMargins({});
    inside->setSpacing(labelsAbove_ ? kBetweenRows / 2 : kBetweenCells);
    if (!text.empty()) {
        auto* const label = new ui::Label;
        inside->addWidget(label);
        inside->addWidget(control, 1);
        label->setField(control);
        follow(*label, caption);
        if (isFirst && !labelsAbove_) lineUp(*label);
    } else {
        inside->addWidget(control, 1);
        const bool needsName = control->focusPolicy() != Qt::NoFocus || control->focusProxy();
        if (needsName && !heading_->buddy() && !qobject_cast<QAbstractButton*>(control)) heading_->setField(control);
    }
    const bool widens = share > 0 || control->sizePolicy().horizontalPolicy() & QSizePolicy::ExpandFlag;
    if (!widens) cell->setSizePolicy(QSizePolicy::Maximum, QSizePolicy::Preferred);
    row.insertWidget(row.count() - 1, cell, widens ? 1 : 0);
    if (share == 0) return;
    // Two lines are the least; the rest comes from the spare height.
    control->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
    control->setMinimumHeight(std::max(control->minimumHeight(), fontMetrics().lineSpacing() * 5 / 2));
    rows_->setStretchFactor(&row, share);
    shares_ += share;
}

// The fields behind the first labels of the rows begin one below the other. A label may come to show a number.
void PanelFrame::lineUp(ui::Label& label) {
    int width = std::max(labelWidth(fontMetrics()), fontMetrics().horizontalAdvance(label.text() + "0"));
    if (!leadingLabels_.empty()) width = std::max(width, leadingLabels_.front()->minimumWidth());
    leadingLabels_.push_back(&label);
    for (QWidget* each : leadingLabels_) each->setMinimumWidth(width);
}

void PanelFrame::addToHeading(QWidget* control, int stretch) {
    rule_->hide();
    headingRow_->addWidget(control, stretch);
    if (!heading_->buddy()) heading_->setField(control);
}

void PanelFrame::addBeforeRows(QWidget* picture) {
    body_->insertWidget(0, picture, 0, Qt::AlignTop);
}

void PanelFrame::follow(ui::Label& label, const Caption& caption) {
    label.setCaption(caption.text());
    panel_.atRefresh([&label, caption] {
        const std::string now = caption.text();
        if (now != label.caption()) label.setCaption(now);
    });
}

void PanelFrame::showWhile(QWidget& control, std::function<bool()> condition) {
    QWidget* const whole = &control == this ? this : control.parentWidget();
    panel_.atRefresh([whole, condition = std::move(condition)] { whole->setVisible(condition()); });
}

// --- Texts ---------------------------------------------------------------------------------------------------------

template <class Box>
Box& PanelFrame::plainText(const Caption& caption, const Field<std::string>& field, int share) {
    auto* const box = new Box;
    add(caption, box, share);
    panel_.atOtherRecord(field, [box] { box->forgetEdits(); });
    panel_.atRefresh([box, field] {
        box->setEnabled(field.find());
        box->setText(field.value());
    });
    panel_.on(box, &Box::changed, "Text1_Change", [this, box, field] { panel_.store(field, box->text()); });
    return *box;
}

ui::TextBox& PanelFrame::text(const Caption& caption, const Field<std::string>& field) {
    return plainText<ui::TextBox>(caption, field, 0);
}

ui::TextArea& PanelFrame::lines(const Caption& caption, const Field<std::string>& field) {
    return plainText<ui::TextArea>(caption, field, 1);
}

fernBox& PanelFrame::richText(const Caption& caption, const Field<std::string>& field, RichTextLook look) {
    auto* const box = new RichTextField(panel_, field, look.missingWords);
    add(caption, box, look.share);
    return *box;
}

ui::Label& PanelFrame::note(const Caption& caption) {
    auto* const label = new ui::Label;
    label->setForegroundRole(QPalette::PlaceholderText);
    label->setWordWrap(true);
    label->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Preferred);
    add("", label);
    follow(*label, caption);
    return *label;
}

// --- Choices -------------------------------------------------------------------------------------------------------

ui::CheckBox& PanelFrame::check(std::string_view caption, const Field<Integer>& field) {
    auto* const box = new ui::CheckBox(caption);
    add("", box);
    panel_.atRefresh([box, field] {
        box->setEnabled(field.find());
        box->setChecked(field.value() != kFalse);
    });
    panel_.on(box, &ui::CheckBox::changed, "Check_Click",
              [this, box, field] { panel_.choose(field, flag(box->isChecked())); });
    return *box;
}

ui::OptionGroup& PanelFrame::options(const std::vector<std::string>& captions, const Field<Integer>& field,
                                     std::vector<Integer> values) {
    auto* const buttons = new QWidget;
    auto* const row = new QHBoxLayout(buttons);
    row->setContentsMargins({});
    auto* const group = new ui::OptionGroup(buttons);
    for (const std::string& caption : captions) row->addWidget(group->add(caption));
    while (values.size() < captions.size()) values.push_back(static_cast<Integer>(values.size()));
    add("", buttons);
    panel_.atRefresh([=] {
        const auto stored = std::ranges::find(values, field.value());
        buttons->setEnabled(field.find());
        group->setValue(stored == values.end() ? 0 : static_cast<int>(stored - values.begin()));
    });
    const auto store = [=, this] { panel_.choose(field, values[group->value()]); };
    panel_.on(group, &ui::OptionGroup::changed, "Option_Click", store);
    panel_.on(group, &QButtonGroup::idClicked, "Option_Click", store);  // the first may be on for an odd number
    return *group;
}

ui::ComboBox& PanelFrame::choice(const Caption& caption, Filler fill, const Field<Integer>& field, int otherwise) {
    auto* const list = new ui::ComboBox;
    list->setSizeAdjustPolicy(QComboBox::AdjustToContents);
    add(caption, list);
    panel_.atDisplay([list, fill = std::move(fill)] { fill(*list); });
    panel_.atRefresh([=] {
        list->setEnabled(field.find());
        list->setRow(field.find() ? rowWith(*list, field.value(), otherwise) : -1);
    });
    panel_.on(list, &ui::ComboBox::changed, "Combo_Click", [=, this] {
        if (list->row() >= 0) panel_.choose(field, number::toInteger(list->dataOf(list->row())));
    });
    return *list;
}

QPushButton& PanelFrame::button(std::string_view caption, const char* handler, std::function<void()> work) {
    auto* const made = new QPushButton(ui::toQt(caption));
    add("", made);
    panel_.on(made, &QPushButton::clicked, handler, std::move(work));
    return *made;
}
