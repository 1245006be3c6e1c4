#include "designs/windows/DesignDialog.h"

#include <QGroupBox>
#include <algorithm>

#include "common/Captions.h"
#include "common/FileWarnings.h"
#include "common/Reporter.h"
#include "designs/windows/BackgroundsDialog.h"
#include "designs/windows/PackageDialogs.h"

namespace {

QGroupBox* frameAround(const char* caption, std::initializer_list<QWidget*> fields) {
    auto* const frame = new QGroupBox(caption);
    auto* const inside = new QVBoxLayout(frame);
    for (QWidget* field : fields) inside->addWidget(field);
    return frame;
}

QGroupBox* whichFiles(const char* caption, ui::OptionGroup& options, const char* all, bool chosen) {
    QGroupBox* const frame =
        frameAround(caption, {options.add("Only files referenced in the project"), options.add(all)});
    options.setValue(chosen);
    return frame;
}

}  // namespace

bool hasDraft(std::optional<SafeFolder>& draft, const std::string& folder) {
    try {
        if (!draft) draft.emplace(folder);
        return true;
    } catch (const RuntimeError& error) {
        modVorl::ShowWarning(error.what());
        return false;
    }
}

void fillSectionMoves(ui::ComboBox& list, bool bSectionMove) {
    for (const char* choice : {"Automatic section to section", "No movement between sections"}) list.add(choice);
    list.setRow(bSectionMove ? 0 : 1);
}

void fillBookmarkings(ui::ComboBox& list, int iBookmarking) {
    for (const char* choice : {"None", "Non-assessment sections", "All sections"}) list.add(choice);
    list.setRow(std::clamp(iBookmarking, 0, 2));
}

cvDesigns::cvDesigns(const DesignChoices& choices, std::string path)
    : WritingDialog("cvDesigns", "Output Design Details"), passed_(choices), pub_stPath(std::move(path)) {
    addPictures();
    addSwitches();
    addButtons();
    EnableOK(false);
    showPictures();
    const auto changed = [this] { showChange(); };
    for (ui::ComboBox* list : {&sectionMove_, &bookmarking_}) on(list, &ui::ComboBox::changed, "Combo1_Click", changed);
    for (ui::CheckBox* box : {&Check1, &Check2}) on(box, &ui::CheckBox::changed, "Check_Click", changed);
    for (ui::OptionGroup* group : {&Option1, &Option2}) on(group, &ui::OptionGroup::changed, "Option_Click", changed);
}

void cvDesigns::addPictures() {
    QPushButton* const changeButtons = button("Change Buttons", "Command_Click", [this] {
        if (hasDraft(folder_, pub_stPath) && modFlashMenu::gFlashMenuSelect(folder_->draft(), PackageKind::Buttons)) {
            tookPictures(pictures_.bButtonSwitch);
        }
    });
    QPushButton* const changeBackgrounds = button("Change Backgrounds", "Command_Click", [this] {
        if (hasDraft(folder_, pub_stPath) && modForms::Show_Backgrounds(false, folder_->draft())) {
            tookPictures(pictures_.bBackChanges);
        }
    });
    auto* const rows = new QGridLayout;
    rows->addWidget(&buttons_, 0, 0);
    rows->addWidget(changeButtons, 0, 1);
    rows->addWidget(&backgrounds_, 1, 0);
    rows->addWidget(changeBackgrounds, 1, 1);
    rows->setColumnStretch(0, 1);
    for (ui::Label* label : {&buttons_, &backgrounds_}) label->setWordWrap(true);
    column->addWidget(&preview_, 1);
    column->addLayout(rows);
}

void cvDesigns::addSwitches() {
    fillSectionMoves(sectionMove_, passed_.bSectionMove);
    fillBookmarkings(bookmarking_, passed_.iBookmarking);
    Check1.setChecked(passed_.bAudio);
    Check2.setChecked(passed_.bAccess);
    auto* const navigation = new QGroupBox("Navigation");
    auto* const rows = new QFormLayout(navigation);
    ui::addRow(*rows, "Section Navigation", sectionMove_);
    ui::addRow(*rows, "Page Bookmarking", bookmarking_);

    auto* const frames = new QGridLayout;
    column->addLayout(frames);
    frames->addWidget(navigation, 0, 0, 1, 2);
    frames->addWidget(frameAround("Audio", {&Check1}), 1, 0);
    frames->addWidget(frameAround("Accessibility", {&Check2}), 1, 1);
    frames->addWidget(
        whichFiles("Publish Included Files", Option1, "All files in included_files folder", passed_.bIncludeAllFiles),
        2, 0);
    frames->addWidget(
        whichFiles("Publish Images", Option2, "All files in images\\user folder", passed_.bIncludeAllImages), 2, 1);
}

DesignChoices cvDesigns::choices() const {
    return {.bAudio = Check1.isChecked(),
            .bAccess = Check2.isChecked(),
            .bSectionMove = sectionMove_.row() == 0,
            .iBookmarking = bookmarking_.row(),
            .bIncludeAllFiles = Option1.value() == 1,
            .bIncludeAllImages = Option2.value() == 1};
}

void cvDesigns::showPictures() {
    const std::string& folder = folder_ ? folder_->draft() : pub_stPath;
    preview_.showDesign(folder);
    for (const auto& [label, kind] :
         {std::pair(&buttons_, PackageKind::Buttons), {&backgrounds_, PackageKind::Backgrounds}}) {
        const std::string description = describe(kind, folder).Desc;
        label->setCaption(nameOf(kind) + ": " +
                          (description.empty() ? "<NO DESCRIPTION>" : modVorl::EscapeAmpersands(description)));
    }
}

// To choose again what the project has is no change.
void cvDesigns::tookPictures(bool& changed) {
    changed = true;
    if (!folder_->differs()) pictures_ = {};
    showPictures();
    showChange();
}

bool cvDesigns::SaveDetails() {
    return !pictures_.any() || FileWarnings::succeeded(folder_->commit(), "Could not change");
}
