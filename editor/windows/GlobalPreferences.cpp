#include "editor/windows/GlobalPreferences.h"

#include <QFormLayout>
#include <QGroupBox>
#include <QSpinBox>
#include <limits>
#include <optional>
#include <vector>

#include "common/Captions.h"
#include "common/InputChecks.h"
#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/windows/FontChoice.h"
#include "designs/Backgrounds.h"
#include "designs/windows/BackgroundsDialog.h"
#include "designs/windows/ColoursDialog.h"
#include "designs/windows/DesignDialog.h"
#include "editor/windows/FolderField.h"
#include "platform/Text.h"
#include "platform/ui/Controls.h"
#include "platform/ui/WritingDialog.h"

namespace {

constexpr int kMostRecentFiles = 9;

class cvSettings : public ui::WritingDialog {
  public:
    cvSettings() : WritingDialog("cvSettings", "Global Preferences"), projectFolder_("cvSettings") {
        auto* rows = new QFormLayout;
        column->addLayout(rows);
        addFields(*rows);
        addFieldsOfNewProjects(*rows);
        addButtons();
        EnableOK(false);
        showSettings();
        watchChanges();
    }

  private:
    void addFields(QFormLayout& rows);
    void addFieldsOfNewProjects(QFormLayout& rows);
    void showDesigns();
    void showBackgrounds();
    void showSettings();
    void watchChanges();
    void backgroundsChanged();
    bool SaveDetails() override;

    ProgramSettings settings_ = program();
    ColoursAndTexts defaults_ = modAccessFiles::gRegistry_GetHTML_Labels();
    std::optional<SafeFolder> globalBackgrounds_;  // from the first wish for others on
    std::vector<std::string> designs_;             // the folders behind the entries of buttons_

    FolderField projectFolder_;
    QSpinBox autoSave_, recentFiles_;
    ui::ComboBox buttons_, bookmarking_, sectionMove_;
    ui::Label font_, backgrounds_;
    QPushButton* resetBackgrounds_ = nullptr;
};

void cvSettings::addFields(QFormLayout& rows) {
    projectFolder_.box.setMinimumWidth(45 * fontMetrics().averageCharWidth());
    autoSave_.setRange(0, std::numeric_limits<Integer>::max());
    autoSave_.setSuffix(" min");
    autoSave_.setSpecialValueText("Off");
    recentFiles_.setRange(0, kMostRecentFiles);
    for (QSpinBox* box : {&autoSave_, &recentFiles_}) ui::firstClickSelects(box->findChild<QLineEdit*>());
    ui::addRow(rows, "Default Project Folder", projectFolder_);
    ui::addRow(rows, "Auto-Save Interval", autoSave_);
    ui::addRow(rows, "Recent Files Shown", recentFiles_);
}

void cvSettings::addFieldsOfNewProjects(QFormLayout& rows) {
    rows.addRow(new QGroupBox("New Projects"));

    QPushButton* const font = button("Change...", "Command_Click", [this] {
        if (modSetup::gChangeFonts(settings_.grecDefaultFont, true, font_)) EnableOK(true);
    });
    QPushButton* const backgrounds = button("Select...", "Command_Click", [this] {
        if (hasDraft(globalBackgrounds_, globalBackgroundsFolder()) &&
            modForms::Show_Backgrounds(true, globalBackgrounds_->draft())) {
            backgroundsChanged();
        }
    });
    resetBackgrounds_ = button("Reset", "Command_Click", [this] {
        if (!hasDraft(globalBackgrounds_, globalBackgroundsFolder())) return;
        removePackage(PackageKind::Backgrounds, globalBackgrounds_->draft());
        backgroundsChanged();
    });
    QPushButton* const colours = button("Edit...", "Command_Click", [this] {
        if (modAccessFiles::gDoProjectColours(defaults_, true)) EnableOK(true);
    });
    ui::addRow(rows, "Button Design", buttons_);
    ui::addRow(rows, "Backgrounds", ui::fieldWithButtons(backgrounds_, {backgrounds, resetBackgrounds_}));
    ui::addRow(rows, "Course Font", ui::fieldWithButtons(font_, {font}));
    ui::addRow(rows, "Colours and Texts",
               ui::fieldWithButtons(*new ui::Label("Of titles, buttons and pages"), {colours}));
    ui::addRow(rows, "Page Bookmarking", bookmarking_);
    ui::addRow(rows, "Section Navigation", sectionMove_);
}

// The packages of buttons, and the one in use when it lies elsewhere.
void cvSettings::showDesigns() {
    buttons_.setIconSize(kPackagePicture / 2);
    const auto add = [&](const std::string& folder) {
        const int row = buttons_.count();
        designs_.push_back(folder);
        buttons_.add(describe(PackageKind::Buttons, folder).Title);
        buttons_.setItemIcon(row, packageIcon(PackageKind::Buttons, folder, devicePixelRatioF()));
        if (text::equalIgnoringCase(folder, settings_.gstDesignButtons)) buttons_.setRow(row);
    };
    for (const std::string& package : packagesOf(PackageKind::Buttons)) add(package);
    if (buttons_.row() < 0) add(settings_.gstDesignButtons);
}

void cvSettings::showBackgrounds() {
    const std::string folder = globalBackgrounds_ ? globalBackgrounds_->draft() : globalBackgroundsFolder();
    const bool own = holdsBackgrounds(folder);
    backgrounds_.setCaption(own ? modVorl::EscapeAmpersands(describe(PackageKind::Backgrounds, folder).Title)
                                : "Those of the design");
    resetBackgrounds_->setEnabled(own);
}

void cvSettings::backgroundsChanged() {
    showBackgrounds();
    EnableOK(true);
}

void cvSettings::showSettings() {
    projectFolder_.box.setText(settings_.gstProjectPath);
    autoSave_.setValue(settings_.giAutoSave);
    recentFiles_.setValue(settings_.giMRU);
    modSetup::gShowFont(settings_.grecDefaultFont, font_);
    showDesigns();
    showBackgrounds();
    fillBookmarkings(bookmarking_, settings_.giBookmark);
    fillSectionMoves(sectionMove_, settings_.gbSectionMove);
}

void cvSettings::watchChanges() {
    const auto changed = [this] { EnableOK(true); };
    on(&projectFolder_.box, &ui::TextBox::changed, "Text1_Change", changed);
    for (QSpinBox* box : {&autoSave_, &recentFiles_}) on(box, &QSpinBox::valueChanged, "UpDown1_Change", changed);
    for (ui::ComboBox* box : {&buttons_, &bookmarking_, &sectionMove_}) {
        on(box, &ui::ComboBox::changed, "Combo1_Click", changed);
    }
}

bool cvSettings::SaveDetails() {
    const std::string folder = projectFolder_.folder();
    if (!modCheck::gCheckFolderExists(folder, true)) {
        projectFolder_.box.setFocus();
        return false;
    }
    const std::string& design = designs_[buttons_.row()];
    if (design != settings_.gstDesignButtons && !checkComplete(PackageKind::Buttons, design)) return false;
    settings_.gstProjectPath = modFolder::QualifyPath(folder);
    settings_.giAutoSave = number::toInteger(autoSave_.value());
    settings_.giMRU = number::toInteger(recentFiles_.value());
    settings_.gstDesignButtons = design;
    settings_.giBookmark = number::toInteger(bookmarking_.row());
    settings_.gbSectionMove = sectionMove_.row() == 0;
    if (!modMain::writeSettings(settings_) || !storeAsDefaults(defaults_) ||
        (globalBackgrounds_ && !globalBackgrounds_->commit())) {
        modVorl::ShowWarning("The settings could not be stored.");
        return false;
    }
    program() = settings_;
    return true;
}

}  // namespace

bool modForms::Show_Settings() {
    return reported("modForms", "Show_Settings", false, [] {
        cvSettings form;
        return modVorl::DisplayModal(form);
    });
}
