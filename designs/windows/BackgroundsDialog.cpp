#include "designs/windows/BackgroundsDialog.h"

#include <array>

#include "catalogue/Resources.h"
#include "common/Captions.h"
#include "common/FileWarnings.h"
#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "designs/Backgrounds.h"
#include "designs/windows/DesignPreview.h"
#include "designs/windows/PackageDialogs.h"
#include "platform/Questions.h"
#include "platform/files/SafeFolder.h"
#include "platform/media/ImageDetails.h"
#include "platform/ui/Controls.h"
#include "platform/ui/WritingDialog.h"

namespace {

struct Part {
    const char* file;
    const char* caption;
};
constexpr std::array<Part, 4> kParts{{{"backgroundtop", "Top of the Page"},
                                      {"backgroundrepeat", "Middle, Repeated"},
                                      {"backgroundbottom", "Bottom of the Page"},
                                      {"backgroundtile", "Around the Page"}}};

class cvBackground : public ui::WritingDialog {
  public:
    cvBackground(bool pub_bGlobal, const std::string& pub_stPath)
        : WritingDialog("cvBackground", pub_bGlobal ? "Global Backgrounds" : "Project Backgrounds"),
          folder_(pub_stPath) {
        auto* const rows = new QFormLayout;
        ui::addRow(*rows, "Package",
                   ui::fieldWithButtons(package_, {button("Select...", "Command_Click", [this] { selectPackage(); })}));
        for (std::size_t i = 0; i < kParts.size(); ++i) {
            QPushButton* const chooser = button("Browse...", "Command_Click", [this, i] { browse(kParts[i]); });
            chooser->setAccessibleName(QString("Browse for: ") + kParts[i].caption);
            ui::addRow(*rows, kParts[i].caption, ui::fieldWithButtons(sizes_[i], {chooser}));
        }
        column->addWidget(&preview_, 1);
        column->addLayout(rows);
        column->addWidget(new ui::Label("The pages of a course are as wide as the picture at the top."));
        addButtons();
        EnableOK(false);
        if (pub_bGlobal && !holdsBackgrounds(pub_stPath)) startWithThoseOfTheDesign();
        showDraft();
    }

  private:
    void startWithThoseOfTheDesign() {
        const std::string& design = program().gstDesignButtons;
        const std::string source = holdsBackgrounds(design) ? design : program().gstAppPath + "system\\";
        static_cast<void>(swapPackage(PackageKind::Backgrounds, folder_.draft(), source));
    }

    void showDraft() {
        const std::string& draft = folder_.draft();
        preview_.showDesign(draft);
        package_.setCaption(modVorl::EscapeAmpersands(describe(PackageKind::Backgrounds, draft).Desc));
        for (std::size_t i = 0; i < kParts.size(); ++i) {
            const std::string name = nameIn(draft, {kParts[i].file, 0, true});
            ImageDetails size;
            size.ReadImageInfo(draft + name);
            sizes_[i].setCaption(name.empty()
                                     ? "<None Set>"
                                     : std::to_string(size.Width) + " x " + std::to_string(size.Height) + " pixels");
        }
    }

    void showChange() {
        showDraft();
        EnableOK(folder_.differs());
    }

    void selectPackage() {
        if (modFlashMenu::gFlashMenuSelect(folder_.draft(), PackageKind::Backgrounds)) showChange();
    }

    void browse(const Part& part) {
        const std::string picture = questions::asker().openFile(CD);
        if (picture.empty()) return;
        CD.folder = modMain::GetFolderOfPath(picture);
        if (setBackground(folder_.draft(), part.file, picture)) showChange();
    }

    bool SaveDetails() override { return FileWarnings::succeeded(folder_.commit(), "Could not change"); }

    SafeFolder folder_;
    questions::FileDialog CD{.title = "Please select a background picture...",
                             .filter = "Image Files (*.jpg;*.gif)|*.jpg;*.JPG;*.jpeg;*.JPEG;*.gif;*.GIF"};
    PagePreview preview_;
    ui::Label package_;
    std::array<ui::Label, kParts.size()> sizes_;
};

}  // namespace

bool modForms::Show_Backgrounds(bool global, const std::string& path) {
    return reported("modForms", "Show_Backgrounds", false, [&] {
        cvBackground form(global, path);
        return modVorl::DisplayModal(form);
    });
}
