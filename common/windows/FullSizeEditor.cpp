#include "common/windows/FullSizeEditor.h"

#include <QAction>
#include <QBoxLayout>
#include <QDialogButtonBox>

#include "common/IncludedFiles.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/windows/RememberedSize.h"

namespace {

constexpr int kSmallHeight = 2490;  // twips

RememberedSize wordSize() {
    return {"Word", program().giWordWidth, program().giWordHeight};
}

}  // namespace

cvRTF_FullSize::cvRTF_FullSize(const std::string& includedFiles) : Dialog("cvRTF_FullSize", "Format Text Editing") {
    fernRTF_Full.setEditor(true);
    fernRTF_Full.setIncludedFolder(includedFiles);
    fernRTF_Full.box().setAccessibleName(windowTitle());
    missingWord_.setAutoDefault(false);
    auto* buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    ok_ = buttons->button(QDialogButtonBox::Ok);
    auto* column = new QVBoxLayout(this);
    auto* foot = new QHBoxLayout;
    column->addWidget(&fernRTF_Full, 1);
    column->addLayout(foot);
    foot->addWidget(&missingWord_);
    foot->addWidget(buttons, 1);

    on(&fernRTF_Full, &fernBox::change, "fernRTF_Full_change", [this] { ok_->setEnabled(true); });
    for (const auto linked : {&fernBox::LinkAdded, &fernBox::LinkEdited}) {
        on(&fernRTF_Full, linked, "fernRTF_Full_LinkAdded", [this](int typeLink, const std::string& fullpath) {
            if (typeLink == kIncludeLink) arrLLinks.push_back(fullpath);
        });
    }
    on(&missingWord_, &QPushButton::clicked, "doMissingWords", [this] { doMissingWords(fernRTF_Full); });
    on(ok_, &QPushButton::clicked, "SaveDetails", [this] { finish("OK"); });
    on(buttons, &QDialogButtonBox::rejected, "Command1_Click", [this] { finish(""); });
}

void cvRTF_FullSize::onLoad() {
    missingWord_.setVisible(pub_bMissingWords);
    ok_->setEnabled(false);
    wordSize().giveTo(*this);
    if (pub_bSmall) resize(width(), kSmallHeight / ui::kTwipsPerPixel);
    fernRTF_Full.setFocus();
}

bool cvRTF_FullSize::edit(const std::string& richText) {
    fernRTF_Full.setTextRTF(richText);
    fernRTF_Full.refreshLinks();
    const bool confirmed = modVorl::DisplayModal(*this);
    if (!pub_bSmall) wordSize().takeFrom(*this);
    return confirmed;
}

bool cvRTF_FullSize::edit(fernBox& small) {
    if (!edit(small.TextRTF())) return false;
    small.setTextRTF(fernRTF_Full.TextRTF());
    small.refreshLinks();
    return true;
}

void offerFullSize(fernBox& small, const char* form, const std::function<void()>& open) {
    QAction* const command = small.addAction("Full-size Editor", Qt::Key_F2);
    command->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    ui::on(command, &QAction::triggered, &small, form, "DoRTF_EditDisplay", open);
    ui::on(&small, &fernBox::DblClick, &small, form, "DoRTF_EditDisplay", open);
}

void doMissingWords(fernBox& box) {
    QString words = box.SelText();
    if (!words.isEmpty()) box.setSelText("__" + words.remove("__") + "__");
    box.setFocus();
}

void modPage_new::gDoRTF_EditDisplay(fernBox& box, const std::string& includedFiles) {
    reported("modPage_modPage_New", "gDoRTF_EditDisplay", [&] {
        cvRTF_FullSize form(includedFiles);
        if (!form.edit(box)) return;
        for (const std::string& path : form.getLLinks()) gcheckformedia(path, includedFiles);
    });
}
