#include "editor/windows/FolderField.h"

#include <QHBoxLayout>
#include <QPushButton>

#include "common/FileServices.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Events.h"

FolderField::FolderField(const std::string& form) {
    box.holdPath();
    auto* browse = new QPushButton("...");
    browse->setFixedWidth(browse->fontMetrics().horizontalAdvance("......."));
    browse->setAutoDefault(false);
    browse->setAccessibleName("Browse");
    ui::setHint(browse, "Browse");
    ui::on(browse, &QPushButton::clicked, this, form, "cmdBrowse_Click", [this] {
        const std::string picked = modImageManip::gBrowseForFolder(folder());
        if (!picked.empty()) box.setText(picked);
    });
    auto* row = new QHBoxLayout(this);
    row->setContentsMargins(0, 0, 0, 0);
    row->addWidget(&box);
    row->addWidget(browse);
    setFocusProxy(&box);
}
