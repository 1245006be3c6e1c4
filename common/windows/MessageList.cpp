#include "common/windows/MessageList.h"

#include <QDialogButtonBox>
#include <QPushButton>
#include <QVBoxLayout>

#include "common/Reporter.h"
#include "platform/Text.h"

cvMessages::cvMessages(std::string_view caption, bool pub_bButtons) : Dialog("cvMessages", caption) {
    Text1.setReadOnly(true);
    Label1.setField(&Text1);
    auto* buttons = new QDialogButtonBox(QDialogButtonBox::Ok);
    on(buttons->button(QDialogButtonBox::Ok), &QPushButton::clicked, "Command1_Click",
       [this, pub_bButtons] { finish(pub_bButtons ? "OK" : ""); });
    if (pub_bButtons) {
        on(buttons->addButton(QDialogButtonBox::Cancel), &QPushButton::clicked, "Command1_Click",
           [this] { finish(""); });
    }
    auto* column = new QVBoxLayout(this);
    column->addWidget(&Label1);
    column->addWidget(&Text1);
    column->addWidget(buttons);
    resize(6030 / ui::kTwipsPerPixel, 4590 / ui::kTwipsPerPixel);
}

void cvMessages::EnableCancel(bool enabled) {
    QPushButton* const cancel = findChild<QDialogButtonBox*>()->button(QDialogButtonBox::Cancel);
    if (cancel) cancel->setEnabled(enabled);
}

bool modMain::checkResources_ShowFailures(const std::vector<std::string>& findings, const std::string& caption,
                                          const std::string& label, bool showButtons) {
    return reported("modMain", "checkResources_ShowFailures", false, [&] {
        cvMessages form(caption, showButtons);
        form.Label1.setCaption(label);
        form.Text1.setText(text::trim(caption + "-" + label + ":\r\n" + text::join(findings, "\r\n")));
        return modVorl::DisplayModal(form);
    });
}
