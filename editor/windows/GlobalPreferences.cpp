#include "editor/windows/GlobalPreferences.h"

#include <QDialogButtonBox>
#include <QFormLayout>
#include <QPushButton>
#include <QSpinBox>
#include <QVBoxLayout>
#include <algorithm>
#include <limits>
#include <vector>

#include "common/InputChecks.h"
#include "common/Paths.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/SmallHelpers.h"
#include "common/windows/FontChoice.h"
#include "editor/windows/FolderField.h"
#include "platform/Files.h"
#include "platform/Text.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"

namespace {

constexpr int kMostRecentFiles = 9;

class cvSettings : public ui::Dialog {
  public:
    cvSettings() : Dialog("cvSettings", "Global Preferences"), projectFolder_("cvSettings") {
        auto* column = new QVBoxLayout(this);
        auto* rows = new QFormLayout;
        column->addLayout(rows);
        addFields(*rows);
        auto* buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
        ok_ = buttons->button(QDialogButtonBox::Ok);
        column->addSpacing(rows->verticalSpacing());
        column->addWidget(buttons);
        showSettings();
        ok_->setEnabled(false);
        watchChanges();
        on(ok_, &QPushButton::clicked, "OKButton_Click", [this] { SaveDetails(); });
        on(buttons->button(QDialogButtonBox::Cancel), &QPushButton::clicked, "CancelButton_Click",
           [this] { finish("Cancel"); });
    }

  private:
    void addFields(QFormLayout& rows);
    void showDesigns();
    void showSettings();
    void watchChanges();
    void SaveDetails();

    ProgramSettings settings_ = program();
    std::vector<std::string> designs_;  // the folders behind the entries of buttons_

    FolderField projectFolder_;
    QSpinBox autoSave_, recentFiles_;
    ui::ComboBox buttons_, bookmarking_, sectionMove_;
    ui::Label font_;
    QPushButton changeFont_{"Change..."};
    QPushButton* ok_;
};

void cvSettings::addFields(QFormLayout& rows) {
    projectFolder_.box.setMinimumWidth(45 * fontMetrics().averageCharWidth());
    autoSave_.setRange(0, std::numeric_limits<Integer>::max());
    autoSave_.setSuffix(" min");
    autoSave_.setSpecialValueText("Off");
    recentFiles_.setRange(0, kMostRecentFiles);
    ui::addRow(rows, "Default Project Folder", projectFolder_);
    ui::addRow(rows, "Auto-Save Interval", autoSave_);
    ui::addRow(rows, "Recent Files Shown", recentFiles_);

    auto* heading = new ui::Label("New Projects");
    heading->setContentsMargins(0, fontMetrics().height(), 0, 0);
    QFont bold = heading->font();
    bold.setBold(true);
    heading->setFont(bold);
    rows.addRow(heading);
    auto* font = new QWidget;
    auto* fontRow = new QHBoxLayout(font);
    fontRow->setContentsMargins(0, 0, 0, 0);
    fontRow->addWidget(&font_, 1);
    fontRow->addWidget(&changeFont_);
    font->setFocusProxy(&changeFont_);
    ui::addRow(rows, "Button Design", buttons_);
    ui::addRow(rows, "Course Font", *font);
    ui::addRow(rows, "Page Bookmarking", bookmarking_);
    ui::addRow(rows, "Section Navigation", sectionMove_);
}

// The designs of the program, and the one in use when it lies elsewhere.
void cvSettings::showDesigns() {
    const auto add = [&](const std::string& folder) {
        designs_.push_back(folder);
        buttons_.add(modVorl::ReadIni("main", "Title", files::shown(folder), folder + "buttons.ini"));
        if (text::equalIgnoringCase(folder, settings_.gstDesignButtons)) buttons_.setRow(buttons_.count() - 1);
    };
    const std::string designs = settings_.gstAppPath + "design6\\";
    for (const files::Entry& entry : files::list(designs, "*", files::Listed::Everything)) {
        if (entry.isFolder) add(designs + entry.name + "\\");
    }
    if (buttons_.row() < 0) add(settings_.gstDesignButtons);
}

void cvSettings::showSettings() {
    projectFolder_.box.setText(settings_.gstProjectPath);
    autoSave_.setValue(settings_.giAutoSave);
    recentFiles_.setValue(settings_.giMRU);
    modSetup::gShowFont(settings_.grecDefaultFont, font_);
    showDesigns();
    for (const char* choice : {"None", "Non-assessment sections", "All sections"}) bookmarking_.add(choice);
    bookmarking_.setRow(std::clamp<int>(settings_.giBookmark, 0, 2));
    for (const char* choice : {"Automatic section to section", "No movement between sections"}) {
        sectionMove_.add(choice);
    }
    sectionMove_.setRow(settings_.gbSectionMove ? 0 : 1);
}

void cvSettings::watchChanges() {
    const auto changed = [this] { ok_->setEnabled(true); };
    on(&projectFolder_.box, &ui::TextBox::changed, "Text1_Change", changed);
    for (QSpinBox* box : {&autoSave_, &recentFiles_}) on(box, &QSpinBox::valueChanged, "UpDown1_Change", changed);
    for (ui::ComboBox* box : {&buttons_, &bookmarking_, &sectionMove_}) {
        on(box, &ui::ComboBox::changed, "Combo1_Click", changed);
    }
    on(&changeFont_, &QPushButton::clicked, "cmdFont_Click", [=, this] {
        if (modSetup::gChangeFonts(settings_.grecDefaultFont, true, font_)) changed();
    });
}

void cvSettings::SaveDetails() {
    const std::string folder = projectFolder_.folder();
    if (!modCheck::gCheckFolderExists(folder, true)) return projectFolder_.box.setFocus();
    settings_.gstProjectPath = modFolder::QualifyPath(folder);
    settings_.giAutoSave = number::toInteger(autoSave_.value());
    settings_.giMRU = number::toInteger(recentFiles_.value());
    settings_.gstDesignButtons = designs_[buttons_.row()];
    settings_.giBookmark = number::toInteger(bookmarking_.row());
    settings_.gbSectionMove = sectionMove_.row() == 0;
    if (!modMain::writeSettings(settings_)) return modVorl::ShowWarning("The settings could not be stored.");
    program() = settings_;
    finish("OK");
}

}  // namespace

bool modForms::Show_Settings() {
    return reported("modForms", "Show_Settings", false, [] {
        cvSettings form;
        return modVorl::DisplayModal(form);
    });
}
