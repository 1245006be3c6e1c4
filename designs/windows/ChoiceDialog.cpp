#include "designs/windows/ChoiceDialog.h"

#include <QDialogButtonBox>

ChoiceDialog::ChoiceDialog(std::string name, std::string_view title)
    : Dialog(std::move(name), title), column_(new QVBoxLayout(this)), ok_(new QPushButton("OK")) {
    ok_->setEnabled(false);
}

void ChoiceDialog::addButtons() {
    auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Cancel);
    buttons->addButton(ok_, QDialogButtonBox::AcceptRole);
    column_->addSpacing(column_->spacing());
    column_->addWidget(buttons);
    ok_->setDefault(true);
    on(buttons, &QDialogButtonBox::accepted, "SaveDetails", [this] {
        if (SaveDetails()) finish("OK");
    });
    on(buttons, &QDialogButtonBox::rejected, "Cancel_Click", [this] { finish(""); });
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
