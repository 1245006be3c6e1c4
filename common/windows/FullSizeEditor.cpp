#include "common/windows/FullSizeEditor.h"

#include <QAction>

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

cvRTF_FullSize::cvRTF_FullSize(const std::string& includedFiles)
    : WritingDialog("cvRTF_FullSize", "Format Text Editing") {
    fernRTF_Full.setEditor(true);
    fernRTF_Full.setIncludedFolder(includedFiles);
    fernRTF_Full.box().setAccessibleName(windowTitle());
    missingWord_ = button("Missing Word", "doMissingWords", [this] { doMissingWords(fernRTF_Full); });
    missingWord_->setAutoDefault(false);
    column->addWidget(&fernRTF_Full, 1);
    addButtons({missingWord_});

    on(&fernRTF_Full, &fernBox::change, "fernRTF_Full_change", [this] { EnableOK(true); });
    for (const auto linked : {&fernBox::LinkAdded, &fernBox::LinkEdited}) {
        on(&fernRTF_Full, linked, "fernRTF_Full_LinkAdded", [this](int typeLink, const std::string& fullpath) {
            if (typeLink != kIncludeLink || fullpath.empty()) return;
            arrLLinks.push_back(fullpath);
            EnableOK(true);  // a corrected file may leave the text as it was
        });
    }
}

void cvRTF_FullSize::onLoad() {
    missingWord_->setVisible(pub_bMissingWords);
    fernRTF_Full.box().keepMarks(pub_bMissingWords);
    EnableOK(false);
    wordSize().giveTo(*this);
    if (pub_bSmall) resize(width(), kSmallHeight / ui::kTwipsPerPixel);
    fernRTF_Full.setFocus();
}

bool cvRTF_FullSize::edit(const std::string& richText, int caret) {
    fernRTF_Full.setTextRTF(richText);
    fernRTF_Full.refreshLinks();
    fernRTF_Full.box().select(caret, caret);
    const bool confirmed = modVorl::DisplayModal(*this);
    if (!pub_bSmall) wordSize().takeFrom(*this);
    return confirmed;
}

bool cvRTF_FullSize::edit(fernBox& small) {
    if (!edit(small.TextRTF(), small.box().textCursor().position())) return false;
    small.box().selectAll();
    small.setSelRTF(fernRTF_Full.TextRTF());
    small.refreshLinks();
    const int caret = fernRTF_Full.box().textCursor().position();
    small.box().select(caret, caret);
    return true;
}

void offerFullSize(fernBox& small, const char* form, const std::function<void()>& open) {
    QAction* const command = small.addAction("Full-size Editor", Qt::Key_F2);
    command->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    ui::on(command, &QAction::triggered, &small, form, "DoRTF_EditDisplay", open);
    ui::on(&small, &fernBox::DblClick, &small, form, "DoRTF_EditDisplay", open);
}

void doMissingWords(fernBox& box) {
    const QString selected = box.SelText();
    QString words = selected.trimmed();  // the keys that select a word take the blank behind it, too
    if (!words.isEmpty()) {
        box.setSelStart(box.SelStart() + static_cast<int>(selected.indexOf(words)));
        box.setSelLength(static_cast<int>(words.size()));
        if (box.box().missingWord().isNull()) box.setSelText("__" + words.remove("__") + "__");
    }
    box.setFocus();
}

void editInFullSize(fernBox& small, const std::string& includedFiles, bool missingWords, Include include) {
    cvRTF_FullSize form(includedFiles);
    form.pub_bMissingWords = missingWords;
    if (!form.edit(small)) return;
    for (const std::string& path : form.getLLinks()) include(path, includedFiles);
}

void modPage_new::gDoRTF_EditDisplay(fernBox& box, const std::string& includedFiles) {
    reported("modPage_modPage_New", "gDoRTF_EditDisplay",
             [&] { editInFullSize(box, includedFiles, false, gcheckformedia); });
}
