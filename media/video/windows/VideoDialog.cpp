#include "media/video/windows/VideoDialog.h"

#include "catalogue/VideoAddresses.h"
#include "media/items/windows/ThumbnailDialog.h"
#include "media/items/windows/TranscriptDialog.h"
#include "media/windows/MediaControls.h"
#include "pagetypes/VideoEmbed.h"
#include "platform/Text.h"
#include "platform/ui/WritingDialog.h"

namespace {

enum VideoSource { kLocalFile, kCatalogue };

bool isFlashVideo(const std::string& source) {
    return text::endsWithIgnoringCase(source, ".flv");
}

// Each option has a source of its own; that of the chosen one counts.
class cvDlgVideo : public ui::WritingDialog {
  public:
    cvDlgVideo(const std::string& source, std::string_view caption, const MediaPlace& place,
               JUKEBOXItemRecord* extras = nullptr)
        : WritingDialog("cvDlgVideo", caption), place_(place), extras_(extras) {
        if (extras) extrasAsGiven_ = *extras;
        addSources();
        extras ? addButtons({transcriptButton(*extras), advancedButton(*extras)}) : addButtons();
        on(&opt_vid, &ui::OptionGroup::changed, "opt_vid_Click", [this] { showState(); });
        on(&txt_embed, &ui::TextArea::changed, "txt_embed_Change", [this] { showState(); });
        on(ui::events(&txt_embed), &ui::WidgetEvents::gotFocus, "txt_embed_GotFocus",
           [this] { txt_embed.selectAll(); });

        const std::string given = text::trim(source);
        if (isFlashVideo(given)) {
            file_ = given;
        } else {
            txt_embed.setText(modPage_JUKEBOX::gVideo_Clean_CVTV(given));
        }
        opt_vid.setValue(file_.empty() ? kCatalogue : kLocalFile);
    }

    std::string stPath() const {
        return opt_vid.value() == kLocalFile ? file_ : modPage_JUKEBOX::gVideo_Clean_CVTV(typedCode());
    }

  private:
    void addSources() {
        QRadioButton* const local = opt_vid.add("Local .flv");
        QBoxLayout* const inside = frame(*column, "Select ", QBoxLayout::TopToBottom);
        inside->addWidget(opt_vid.add("CV Catalogue Video [ paste the embed code below ]"));
        inside->addWidget(&txt_embed);
        txt_embed.setAccessibleName("Embed code");
        auto* const row = new QHBoxLayout;
        inside->addLayout(row);
        row->addWidget(local);
        row->addWidget(&lbl_loc_flv, 1);
        row->addWidget(cmdBrowse = button("Browse", "cmdBrowse_Click", [this] {
                           place_.DoFileSelect("Flash Video Files (*.flv)|*.flv;*.FLV", "local flv", file_);
                           showState();
                       }));
        inside->addWidget(&whyNotOK_);
    }

    QPushButton* transcriptButton(JUKEBOXItemRecord& item) {
        return button("Transcipt && Captions", "cmd_action_Click", [this, &item] {
            const bool isNew = text::isBlank(item.stTranscript) && text::isBlank(item.stSubtitles);
            editTranscript(item, isNew ? "New Transcript & Captions" : "Edit Transcript & Captions", place_);
        });
    }
    QPushButton* advancedButton(JUKEBOXItemRecord& item) {
        return button("Advanced", "cmd_action_Click",
                      [this, &item] { editThumbnail(item, "Advanced Video Properties", place_); });
    }

    std::string typedCode() const { return text::trim(text::replaceAll(txt_embed.text(), "\r\n", "")); }

    void showState() {
        const bool isLocal = opt_vid.value() == kLocalFile;
        txt_embed.setEnabled(!isLocal);
        cmdBrowse->setEnabled(isLocal);
        lbl_loc_flv.setEnabled(isLocal);
        lbl_loc_flv.showName(file_);
        const bool isOtherKind = isLocal && !file_.empty() && !isFlashVideo(file_);
        whyNotOK_.setCaption(isOtherKind ? "This is not a .flv file. Please browse for one." : "");
        EnableOK(isLocal ? isFlashVideo(file_) : !typedCode().empty());
    }

    // What is checked is what gets stored: an address outside the object element does not count.
    bool EnteredCorrectly() const {
        return opt_vid.value() == kLocalFile ||
               modPage_YOUTUBE::gVideo_GetEmbedDetails(stPath()).stVideoUrl.find(kVideoCatalogue) != std::string::npos;
    }
    // A source is chosen again in a moment; a transcript is not.
    bool hasChanges() const override { return extras_ && *extras_ != extrasAsGiven_; }
    bool SaveDetails() override {
        if (EnteredCorrectly()) return true;
        questions::tell("Please enter a Corvane Catalogue Embed Code");
        return false;
    }

    const MediaPlace& place_;
    const JUKEBOXItemRecord* const extras_;
    JUKEBOXItemRecord extrasAsGiven_;
    std::string file_;
    ui::OptionGroup opt_vid;
    ui::TextArea txt_embed;
    FileLabel lbl_loc_flv;
    ui::Label whyNotOK_;
    QPushButton* cmdBrowse;
};

void trimTexts(JUKEBOXItemRecord& item) {
    for (std::string* field : {&item.stSubtitles, &item.stTranscript, &item.stThumbnail, &item.stToolTip}) {
        *field = text::trim(*field);
    }
}

}  // namespace

bool editVideo(JUKEBOXItemRecord& item, std::string_view caption, const MediaPlace& place) {
    JUKEBOXItemRecord edited = item;
    trimTexts(edited);
    cvDlgVideo form(edited.stPath, caption, place, &edited);
    if (!modVorl::DisplayModal(form)) return false;
    edited.stPath = form.stPath();
    trimTexts(edited);
    item = edited;
    return true;
}

bool editVideoSource(std::string& source, std::string_view caption, const MediaPlace& place) {
    cvDlgVideo form(source, caption, place);
    if (!modVorl::DisplayModal(form)) return false;
    source = form.stPath();
    return true;
}
