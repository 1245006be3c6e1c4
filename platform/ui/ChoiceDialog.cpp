#include "platform/ui/ChoiceDialog.h"

#include <QGroupBox>

#include "platform/ui/Text.h"

namespace ui {

ChoiceDialog::ChoiceDialog(std::string name, std::string_view title, QWidget* owner)
    : Dialog(std::move(name), title, owner), column(new QVBoxLayout(this)) {}

QPushButton* ChoiceDialog::button(std::string_view caption, const char* handler, std::function<void()> work) {
    auto* const made = new QPushButton(toQt(caption));
    on(made, &QPushButton::clicked, handler, std::move(work));
    return made;
}

QBoxLayout* ChoiceDialog::frame(QBoxLayout& outer, std::string_view caption, QBoxLayout::Direction direction) {
    auto* const box = new QGroupBox(toQt(caption));
    outer.addWidget(box);
    return new QBoxLayout(direction, box);
}

void ChoiceDialog::addButtons(std::initializer_list<QWidget*> others) {
    auto* const row = new QHBoxLayout;
    column->addLayout(row);
    for (QWidget* other : others) row->addWidget(other);
    row->addWidget(&buttons_, 1);
    OKButton().setDefault(true);
    OKButton().setText("&OK");  // the same key in every dialog
    on(&buttons_, &QDialogButtonBox::accepted, "SaveDetails", [this] {
        if (SaveDetails()) finish("OK");
    });
    on(&buttons_, &QDialogButtonBox::rejected, "Cancel_Click", [this] { finish(""); });
}

QWidget& fieldWithButtons(QWidget& shown, std::initializer_list<QWidget*> buttons) {
    auto* const field = new QWidget;
    auto* const row = new QHBoxLayout(field);
    row->setContentsMargins({});
    row->addWidget(&shown, 1);
    for (QWidget* button : buttons) row->addWidget(button);
    field->setFocusProxy(*buttons.begin());
    return *field;
}

}  // namespace ui
