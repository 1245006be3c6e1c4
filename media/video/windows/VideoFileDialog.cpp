#include "media/video/windows/VideoFileDialog.h"

#include "media/items/windows/TranscriptDialog.h"
#include "media/sound/windows/PlayerControls.h"
#include "media/windows/MediaControls.h"
#include "platform/Text.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/WritingDialog.h"

namespace {

class cvDlgMedia_Video : public ui::WritingDialog {
  public:
    cvDlgMedia_Video(const JukeboxItem& video, const MediaPlace& place)
        : WritingDialog("Media Dialog Audio", "Add Video"), edited(video), given_(video.item), place_(place) {
        QBoxLayout* const row = frame(*column, "Video Source");
        row->addWidget(&lbl_src_path, 1);
        row->addWidget(button("Browse", "cmd_src_Click", [this] {
            if (place_.selectFromUserImages(kVideoFilter, "video", edited.item.stPath)) takeSource();
        }));
        row->addWidget(button("Reset", "cmd_src_Click", [this] {
            edited.item.stPath.clear();
            takeSource();
        }));
        row->addWidget(preview_ = button("Preview", "cmd_src_Click", [this] { PlayPreview(!bPreviewPlaying()); }));
        addButtons({button("Transcript && Subtitles", "cmd_action_Click", [this] {
            PlayPreview(false);
            if (editTranscript(edited.item, "Transcript & Captions", place_)) UpdateOK();
        })});
        on(&player_, &ui::Player::stateChanged, "PlayPreview", [this] {
            preview_->setText(bPreviewPlaying() ? "Stop" : "Preview");
            ui::giveAccessKeys(this);
        });

        showSource();
        EnableOK(false);
    }

    JukeboxItem edited;

  private:
    bool namesFile() const { return !text::isBlank(edited.item.stPath); }
    void UpdateOK() { EnableOK(namesFile()); }
    void showSource() {
        lbl_src_path.showName(edited.item.stPath);
        preview_->setEnabled(namesFile());
    }
    void takeSource() {
        PlayPreview(false);
        showSource();
        UpdateOK();
    }

    // A file that is still being opened can be stopped too.
    bool bPreviewPlaying() const {
        return player_.state() == ui::Player::State::Open || player_.state() == ui::Player::State::Playing;
    }
    // The preview is the sound alone.
    void PlayPreview(bool play) { play ? player_.open(place_.pathOf(edited.item.stPath)) : player_.stop(); }

    bool hasChanges() const override {
        return edited.item.stTranscript != given_.stTranscript || edited.item.stSubtitles != given_.stSubtitles;
    }
    bool SaveDetails() override {
        modPage_JUKEBOX::gJukebox_OrderPictures(edited.pictures);
        return true;
    }

    const JUKEBOXItemRecord& given_;
    const MediaPlace& place_;
    FileLabel lbl_src_path;
    QPushButton* preview_;
    TellingPlayer player_{name()};
};

}  // namespace

bool editVideoFile(JukeboxItem& video, const MediaPlace& place) {
    cvDlgMedia_Video form(video, place);
    if (!modVorl::DisplayModal(form)) return false;
    video = form.edited;
    return true;
}
