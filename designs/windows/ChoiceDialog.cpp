#include "designs/windows/ChoiceDialog.h"

ChoiceDialog::ChoiceDialog(std::string name, std::string_view title)
    : Dialog(std::move(name), title), column_(new QVBoxLayout(this)) {
    EnableOK(false);
}

void ChoiceDialog::addButtons() {
    column_->addSpacing(column_->spacing());
    column_->addWidget(&buttons_);
    buttons_.button(QDialogButtonBox::Ok)->setDefault(true);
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
