#include "publish/package/windows/ResultDialog.h"

#include <QDesktopServices>
#include <QDialogButtonBox>
#include <QPushButton>
#include <QUrl>

#include "common/Reporter.h"
#include "platform/files/Files.h"
#include "platform/ui/Controls.h"
#include "platform/ui/DialogFoot.h"
#include "platform/ui/Form.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextBox.h"
#include "publish/checks/windows/Findings.h"

namespace {

constexpr int kCharacters = 80, kDetailLines = 5;

class cvPublish2 : public ui::Dialog {
  public:
    cvPublish2(const PublishResult& result, QWidget& owner)
        : Dialog("cvPublish2", result ? "Publish Success" : "Publish Issues", &owner) {
        auto* column = new QVBoxLayout(this);
        auto* heading = new ui::Label(result.written ? "Published File Details" : "Zipping Issues");
        column->addWidget(heading);
        column->addWidget(&details_);
        heading->setField(&details_);
        fill(details_, "Folder: " + files::shown(result.stOutputFolder) + "\r\nFile Name: " + result.stZipName);
        details_.setFixedHeight(kDetailLines * fontMetrics().lineSpacing());
        details_.setMinimumWidth(kCharacters * fontMetrics().averageCharWidth());

        auto* buttons = new QDialogButtonBox(QDialogButtonBox::Ok);
        on(buttons, &QDialogButtonBox::accepted, "Command1_Click", [this] { finish(""); });
        if (!result) addIssues(*column, result);
        column->addWidget(buttons);
        if (result.written) {
            on(buttons->addButton("Open Folder", QDialogButtonBox::ActionRole), &QPushButton::clicked, "DoTheShell",
               [&result] { DoTheShell(result.stOutputFolder); });
        } else {
            offerToViewErrors(*column, *buttons);
        }
        ui::addStatusBar(*column);
    }

    // Nothing calls it.
    void SetViewErrors(bool enabled) {
        if (viewErrors_) viewErrors_->setEnabled(enabled);
    }

  private:
    static void fill(ui::TextArea& box, const std::string& text) {
        box.setReadOnly(true);
        box.setPlainText(ui::readable(text));
    }

    static void DoTheShell(const std::string& folder) {
        if (QDesktopServices::openUrl(QUrl::fromLocalFile(QString::fromStdString(files::toMachine(folder))))) return;
        modVorl::ShowWarning("Could not open " + files::shown(folder));
    }

    void addIssues(QVBoxLayout& column, const PublishResult& result) {
        auto* label =
            new ui::Label(result.written ? "The archive was written. Read these warnings before you pass it on:"
                                         : "Errors encountered during Zip process");
        writeBold(*label, Ink::Red);
        column.addWidget(label);
        column.addWidget(&issues_);
        fill(issues_, result.issues());
        issues_.setAccessibleName(label->text());
    }

    void offerToViewErrors(QVBoxLayout& column, QDialogButtonBox& buttons) {
        column.addWidget(&issues_);  // below the buttons
        issues_.hide();
        viewErrors_ = buttons.addButton("View Errors", QDialogButtonBox::ActionRole);
        viewErrors_->setFocus();
        on(viewErrors_, &QPushButton::clicked, "DoFormDisplay", [this] {
            issues_.setVisible(issues_.isHidden());
            layout()->activate();
            resize(width(), sizeHint().height());
        });
    }

    ui::TextArea details_, issues_;
    QPushButton* viewErrors_ = nullptr;  // only without an archive
};

}  // namespace

void DisplayComplete(const PublishResult& result, QWidget& owner) {
    cvPublish2 form(result, owner);
    modVorl::DisplayModal(form);
}
