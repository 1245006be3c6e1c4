#include "shell/windows/PendingProjects.h"

#include <QDialogButtonBox>
#include <QPushButton>
#include <QVBoxLayout>

#include "common/ProgramSettings.h"
#include "platform/ui/Controls.h"
#include "platform/ui/ItemViews.h"

dlgPending::dlgPending(const std::vector<std::string>& projects) : Dialog("dlgPending", program().gstAppTitle) {
    auto* list = new ui::ListView({"Project", "Status"});
    for (const std::string& project : projects) list->add({project, "Busy"});
    auto* buttons = new QDialogButtonBox(QDialogButtonBox::Yes | QDialogButtonBox::No);
    on(buttons->button(QDialogButtonBox::Yes), &QPushButton::clicked, "OKButton_Click", [this] { finish("OK"); });
    on(buttons->button(QDialogButtonBox::No), &QPushButton::clicked, "CancelButton_Click",
       [this] { finish("CANCEL"); });

    auto* question = new ui::Label("Some projects are currently busy, do you wish exit once these projects finish?");
    question->setField(list);
    auto* column = new QVBoxLayout(this);
    column->addWidget(question);
    column->addWidget(list);
    column->addWidget(buttons);
    buttons->button(QDialogButtonBox::Yes)->setDefault(true);
    list->setFocus();  // a blank that is typed while the question comes up answers nothing
}
