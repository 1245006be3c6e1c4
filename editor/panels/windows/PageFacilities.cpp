#include "editor/panels/windows/PageFacilities.h"

#include "common/IncludedFiles.h"
#include "common/windows/FullSizeEditor.h"
#include "editor/panels/PageFiles.h"
#include "media/sound/windows/PageSound.h"
#include "platform/Text.h"
#include "platform/ui/Icons.h"
#include "platform/ui/Text.h"

namespace {

constexpr int kPictureSize = 24;

void showState(QToolButton& button, const char* picture, bool isSet, const std::string& hint) {
    button.setIcon(ui::icon(QString(picture) + (isSet ? "-set" : "-none")));
    button.setAccessibleName(ui::readable(hint));
    ui::setHint(&button, hint);
}

}  // namespace

PageFacilities::PageFacilities() {
    auto* const row = new QHBoxLayout(this);
    row->setContentsMargins({});
    row->setSpacing(2);
    for (QToolButton* button : {&cmdAudio, &cmdAccess}) {
        button->setIconSize({kPictureSize, kPictureSize});
        row->addWidget(button);
    }
    cmdReviewNotes.setText("..");
    row->addWidget(&cmdReviewNotes);
    cmdReviewNotes.hide();
    ui::on(&cmdAudio, &QToolButton::clicked, this, "cvMain", "DoAudioEdit", [this] { DoAudioEdit(); });
    ui::on(&cmdAccess, &QToolButton::clicked, this, "cvMain", "DoAccessEdit", [this] { DoAccessEdit(); });
}

void PageFacilities::display(Panel* panel) {
    panel_ = panel;
    cmdAudio.setVisible(panel && panel->audio.find() && panel->open().project.recProject.bAudio);
    cmdAccess.setVisible(panel && panel->alternative.find() && panel->open().project.recProject.bAccess);
    if (!panel) return;
    DisplayAudioFacility();
    DisplayAccessFacility();
}

void PageFacilities::DisplayAudioFacility() {
    const std::string file = text::trim(panel_->audio.value());
    showState(cmdAudio, "audio", !file.empty(),
              file.empty() ? "No Audio File set for this Page" : "Audio File: " + file);
}

void PageFacilities::DisplayAccessFacility() {
    const bool isSet = !text::isBlank(panel_->alternative.value());
    showState(cmdAccess, "access", isSet,
              isSet ? "Alternative Accessibility text set for this Page" : "No Accessibility set for this Page");
}

void PageFacilities::DoAudioEdit() {
    std::string file = panel_->audio.value();
    if (!doAudioEdit_Change(file, audioPlace(panel_->open()))) return;
    panel_->store(panel_->audio, text::trim(file));
    DisplayAudioFacility();
}

void PageFacilities::DoAccessEdit() {
    const std::string folder = panel_->open().ProjectFolder.IncludedFiles;
    cvRTF_FullSize form(folder);
    if (!form.edit(panel_->alternative.value())) return;
    const bool isBlank = form.fernRTF_Full.Text().remove(' ').isEmpty();
    panel_->store(panel_->alternative, isBlank ? "" : text::trim(form.fernRTF_Full.TextRTF()));
    panel_->markChanged();
    DisplayAccessFacility();
    if (isBlank) return;
    for (const std::string& path : form.getLLinks()) checkformedia(path, folder);
}
