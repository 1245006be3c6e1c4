#include "designs/windows/PackageDialogs.h"

#include <QListWidget>

#include "common/Captions.h"
#include "common/Reporter.h"
#include "designs/ButtonPackage.h"
#include "designs/windows/DesignPreview.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextBox.h"

namespace {

class cvThemes : public ui::ChoiceDialog {
  public:
    cvThemes(std::string folder, PackageKind kind)
        : ChoiceDialog("cvThemes", "Select " + nameOf(kind)), folder_(std::move(folder)), kind_(kind) {
        layOutGallery();
        auto* const heading = new ui::Label("Packages");
        heading->setField(&gallery_);
        details_.setWordWrap(true);
        details_.setAlignment(Qt::AlignTop);
        details_.setMinimumHeight(3 * fontMetrics().lineSpacing());
        column->addWidget(heading);
        column->addWidget(&gallery_, 1);
        column->addWidget(&details_);
        addButtons();
        EnableOK(false);
        on(&gallery_, &QListWidget::currentRowChanged, "Packages_Click", [this](int row) { showDetails(row); });
        on(&gallery_, &QListWidget::itemDoubleClicked, "Packages_DblClick", [this] {
            if (SaveDetails()) finish("OK");
        });
        showPackages();
    }
    ~cvThemes() override { gallery_.disconnect(this); }

  private:
    void layOutGallery();
    void showPackages();
    void showDetails(int row);
    bool confirmed(const std::string& package) const;
    bool SaveDetails() override;

    const std::string folder_;
    const PackageKind kind_;
    const std::vector<std::string> packages_ = packagesOf(kind_);
    QListWidget gallery_;
    ui::Label details_;
};

void cvThemes::layOutGallery() {
    constexpr int kAround = 16, kColumns = 3, kRows = 2;
    const QSize cell = kPackagePicture + QSize(kAround, kAround + fontMetrics().lineSpacing());
    gallery_.setViewMode(QListView::IconMode);
    gallery_.setMovement(QListView::Static);
    gallery_.setResizeMode(QListView::Adjust);
    gallery_.setIconSize(kPackagePicture);
    gallery_.setGridSize(cell);
    const int bar = style()->pixelMetric(QStyle::PM_ScrollBarExtent);
    gallery_.setMinimumSize(kColumns * cell.width() + bar + kAround / 2, kRows * cell.height() + kAround / 2);
}

void cvThemes::showPackages() {
    const PackageDetails inUse = describe(kind_, folder_);
    for (const std::string& package : packages_) {
        const PackageDetails details = describe(kind_, package);
        const QIcon icon = packageIcon(kind_, package, devicePixelRatioF());
        gallery_.addItem(new QListWidgetItem(icon, ui::readable(details.Title)));
        if (details == inUse || gallery_.count() == 1) gallery_.setCurrentRow(gallery_.count() - 1);
    }
}

void cvThemes::showDetails(int row) {
    EnableOK(row >= 0);
    if (row < 0) return;
    const PackageDetails details = describe(kind_, packages_[row]);
    const std::string owner = details.Owner.empty() ? "" : " (" + details.Owner + ")";
    const std::string what = details.Desc.empty() ? details.Title : details.Desc;
    details_.setCaption(modVorl::EscapeAmpersands(what + owner + "\n" + details.Notes));
}

bool cvThemes::confirmed(const std::string& package) const {
    std::string question =
        "Replace the " + text::lower(nameOf(kind_)) + " with \"" + describe(kind_, package).Title + "\"?";
    if (kind_ == PackageKind::Buttons) question += "\rThe texts of the buttons return to the built-in ones.";
    if (const auto missing = missingFiles(kind_, package).optional; !missing.empty()) {
        question += "\r\rSome optional files are missing from your selected package.\r" + text::join(missing, ", ");
    }
    return questions::confirm(question, "Select " + nameOf(kind_));
}

bool cvThemes::SaveDetails() {
    const std::string& package = packages_.at(gallery_.currentRow());
    if (!checkComplete(kind_, package) || !confirmed(package)) return false;
    if (kind_ != PackageKind::Buttons) return swapPackage(kind_, folder_, package);
    const std::optional<int> result = modVersion6::gSwapButtons(folder_, package);
    if (!result || !(*result & modVersion6::kRequiredMissing)) return result.has_value();
    modVorl::ShowWarning("Files Missing from these buttons.");
    return false;
}

class cvThemesSave : public ui::ChoiceDialog {
  public:
    cvThemesSave(std::string folder, PackageKind kind)
        : ChoiceDialog("cvThemesSave", "Save " + nameOf(kind) + " as a Package"),
          folder_(std::move(folder)),
          kind_(kind) {
        auto* const picture = new QLabel;
        picture->setPixmap(packagePicture(kind, folder_, devicePixelRatioF()));
        auto* const rows = new QFormLayout;
        addField(*rows, "Title", title_);
        addField(*rows, "Description", description_);
        addField(*rows, "Owner", owner_);
        addField(*rows, "Notes", notes_);
        auto* const sideBySide = new QHBoxLayout;
        sideBySide->addWidget(picture, 0, Qt::AlignTop);
        sideBySide->addLayout(rows, 1);
        column->addLayout(sideBySide);
        auto* const place = new ui::Label(
            modVorl::EscapeAmpersands("Your packages are kept in " + files::shown(userPackagesFolder(kind))));
        place->setWordWrap(true);
        column->addWidget(place);
        addButtons();
        EnableOK(false);
        on(&title_, &ui::TextBox::changed, "Text1_Change", [this] { EnableOK(!text::isBlank(title_.text())); });
    }

  private:
    void addField(QFormLayout& rows, const char* caption, ui::TextBox& box) {
        constexpr int kLongestValue = 143;  // what is read again
        box.setMaxLength(kLongestValue);
        box.setMinimumWidth(40 * fontMetrics().averageCharWidth());
        ui::addRow(rows, caption, box);
    }

    bool SaveDetails() override {
        for (ui::TextBox* box : {&title_, &description_, &owner_, &notes_}) {
            if (box->text().find(';') == std::string::npos) continue;
            modVorl::ShowWarning("The texts of a package cannot hold a semicolon.");
            box->setFocus();
            return false;
        }
        const std::string description = text::isBlank(description_.text()) ? title_.text() : description_.text();
        return savePackage(kind_, folder_, {title_.text(), description, owner_.text(), notes_.text()});
    }

    const std::string folder_;
    const PackageKind kind_;
    ui::TextBox title_, description_, owner_, notes_;
};

// "" when there is something to save.
std::string whyNotToStrip(const std::string& folder, PackageKind kind) {
    if (kind != PackageKind::Menu) {
        return files::folderExists(folder) ? "" : "No images/system folder found in this project.";
    }
    if (!files::folderExists(folder)) return "No flash menu folder found in this project.";
    return missingFiles(kind, folder).required.empty() ? "" : "No flash menu file found in this project.";
}

}  // namespace

namespace modFlashMenu {

bool gFlashMenuSelect(const std::string& folder, PackageKind kind) {
    return reported("modFlashMenu", "gFlashMenuSelect", false, [&] {
        cvThemes form(folder, kind);
        return modVorl::DisplayModal(form);
    });
}

bool gFlashMenuStrip(const std::string& folder, PackageKind kind) {
    return reported("modFlashMenu", "gFlashMenuStrip", false, [&] {
        if (const std::string reason = whyNotToStrip(folder, kind); !reason.empty()) {
            modVorl::ShowWarning(reason);
            return false;
        }
        if (!checkComplete(kind, folder)) return false;
        cvThemesSave form(folder, kind);
        return modVorl::DisplayModal(form);
    });
}

}  // namespace modFlashMenu
