#include "designs/windows/LogoDialog.h"

#include "catalogue/DesignSizes.h"
#include "common/Captions.h"
#include "common/Paths.h"
#include "common/Reporter.h"
#include "common/windows/Pictures.h"
#include "platform/media/PictureKinds.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"
#include "platform/ui/TextBox.h"

namespace {

constexpr QSize kRoom(540, 140);

class cvLogoSelect : public ui::ChoiceDialog {
  public:
    cvLogoSelect(const LogoChoice& passed, questions::FileDialog browsing, const std::function<void()>& resizeFile)
        : ChoiceDialog("cvLogoSelect", "Select Logo File"), logo(passed), passed_(passed), CD(std::move(browsing)) {
        picture_.setFrameShape(QFrame::StyledPanel);
        picture_.setAlignment(Qt::AlignCenter);
        picture_.setMinimumSize(kRoom + QSize(10, 10));
        ui::setBackColour(&picture_, 0xFFFFFF);
        ui::setTextColour(&picture_, ui::kWorkspaceGrey);
        file_.setWordWrap(true);
        alternative_.setText(logo.alternative);
        resize_.setChecked(logo.resize);
        QPushButton* const browseButton = button("Browse...", "Command_Click", [this] { browse(); });
        reset_ = button("Reset", "Command_Click", [this] {
            logo.picture.clear();
            showLogo();
        });
        resizeFile_ = button("Resize...", "Command_Click", [=, this] {
            resizeFile();
            showLogo();
        });
        auto* const rows = new QFormLayout;
        ui::addRow(*rows, "Logo File", ui::fieldWithButtons(file_, {browseButton, reset_, resizeFile_}));
        ui::addRow(*rows, "Text Alternative", alternative_);
        column->addWidget(&picture_, 1);
        column->addLayout(rows);
        column->addWidget(&resize_);
        addButtons();
        on(&alternative_, &ui::TextBox::changed, "Text1_Change", [this] {
            logo.alternative = alternative_.text();
            EnableOK(logo != passed_);
        });
        on(&resize_, &ui::CheckBox::changed, "Check1_Click", [this] {
            logo.resize = resize_.isChecked();
            showLogo();
        });
        showLogo();
    }

    LogoChoice logo;

  private:
    void browse() {
        const std::string file = questions::asker().openFile(CD);
        if (file.empty()) return;
        if (modPNGlibrary::readPicture(file).isNull()) return modVorl::ShowWarning(kIsNoPicture);
        logo.picture = file;
        showLogo();
    }

    // As large as the course shows it, where there is room for that.
    void showLogo() {
        EnableOK(logo != passed_);
        reset_->setEnabled(!logo.picture.empty());
        std::string caption = logo.picture.empty() ? "<No Logo>" : modMain::GetFileNameOfPath(logo.picture);
        const QSize size = modPNGlibrary::readPicture(logo.picture).size();
        resizeFile_->setEnabled(!size.isEmpty() && logo.picture == passed_.picture);
        if (size.isEmpty()) {
            picture_.setText(logo.picture.empty() ? "" : "The picture is missing.");
        } else {
            const QSize room(kRoom.width(), logo.resize ? garrDesignSizes[SIZE_LOGO].iHalfHeight : kRoom.height());
            picture_.setPixmap(
                modPNGlibrary::gLoadPicture(logo.picture, size.boundedTo(room), true, devicePixelRatioF()));
            caption += " (" + std::to_string(size.width()) + " x " + std::to_string(size.height()) + ")";
        }
        file_.setCaption(modVorl::EscapeAmpersands(caption));
    }

    const LogoChoice passed_;
    questions::FileDialog CD;
    QLabel picture_;
    ui::Label file_;
    QPushButton* reset_;
    QPushButton* resizeFile_;
    ui::TextBox alternative_;
    ui::CheckBox resize_{"Allow the system to automatically resize logo to fit in design"};
};

}  // namespace

bool modLogo::gLogo_Select(LogoChoice& logo, const questions::FileDialog& browsing,
                           const std::function<void()>& resizeFile) {
    return reported("modLogo", "gLogo_Select", false, [&] {
        cvLogoSelect form(logo, browsing, resizeFile);
        if (!modVorl::DisplayModal(form)) return false;
        logo = form.logo;
        return true;
    });
}
