#include "media/items/windows/EventSources.h"

#include "media/pictures/PictureSizes.h"
#include "media/windows/MediaControls.h"
#include "platform/Text.h"
#include "platform/ui/ChoiceDialog.h"

namespace {

class SourceDialog : public ui::ChoiceDialog {
  protected:
    using ChoiceDialog::ChoiceDialog;

    void addPictureFrame(std::string_view caption, FileLabel& name, PicturePreview& preview,
                         std::function<void()> browse) {
        QBoxLayout* const inside = frame(*column, caption, QBoxLayout::TopToBottom);
        auto* const row = new QHBoxLayout;
        inside->addLayout(row);
        row->addWidget(&name, 1);
        row->addWidget(button("Browse", "DoFileSelect", std::move(browse)));
        inside->addWidget(&preview, 1);
    }
};

class cvDlgPodCast : public SourceDialog {
  public:
    cvDlgPodCast(std::string audio, std::string picture, std::string_view caption, const MediaPlace& place)
        : SourceDialog("Dialog Podcast", caption),
          stAudio(std::move(audio)),
          stImage(std::move(picture)),
          place_(place) {
        QBoxLayout* const sound = frame(*column, "Audio Source");
        sound->addWidget(&lbl_audio_src, 1);
        sound->addWidget(button("Browse", "cmd_audio_Click", [this] {
            if (place_.DoFileSelect(kPodcastFilter, "Audio", stAudio)) ShowSources();
        }));
        addPictureFrame("Picture", lbl_pic_src, Picture1, [this] {
            if (place_.DoFileSelect(kImageFilter, "Picture", stImage)) ShowSources();
        });
        addButtons();
        ShowSources();
    }

    std::string stAudio, stImage;

  private:
    void ShowSources() {
        lbl_audio_src.showName(stAudio);
        lbl_pic_src.showName(stImage);
        if (!text::isBlank(stImage)) Picture1.showFile(place_.pathOf(stImage));
        EnableOK(!text::isBlank(stAudio) && !text::isBlank(stImage));
    }

    const MediaPlace& place_;
    FileLabel lbl_audio_src, lbl_pic_src;
    PicturePreview Picture1{{254, 175}, PicturePreview::Small::AsItIs};
};

class cvDlgImage : public SourceDialog {
  public:
    cvDlgImage(std::string image, std::string_view caption, const MediaPlace& place)
        : SourceDialog("cvDlgImage", caption), stPath(std::move(image)), place_(place) {
        addPictureFrame("Select an Image", lbl_path, pic_prev, [this] {
            if (place_.DoFileSelect(kImageFilter, "an Image", stPath)) fill_form();
        });
        column->addWidget(&Label1);
        Label1.setMinimumWidth(fontMetrics().horizontalAdvance(QString::fromStdString(displayText(kTimelineRoom))));
        addButtons();
        fill_form();
    }

    std::string stPath;

  private:
    static std::string displayText(PictureSize size) {
        const PictureSize shown = onTimeline(size);
        return (shown == size ? "Image will display at its existing file size: "
                              : "Image will resize and display at: ") +
               std::to_string(shown.height) + "h x " + std::to_string(shown.width) + "w";
    }

    void fill_form() {
        std::string note = "< No image selected >";
        if (!stPath.empty()) {
            const QSize size = pic_prev.showFile(place_.pathOf(stPath));
            note = size.isEmpty() ? "" : displayText({size.width(), size.height()});
        }
        lbl_path.showName(stPath);
        Label1.setCaption(note);
        ui::setHint(&pic_prev, note);
        EnableOK(!stPath.empty());
    }

    const MediaPlace& place_;
    FileLabel lbl_path;
    PicturePreview pic_prev{{kTimelineRoom.width, kTimelineRoom.height}, PicturePreview::Small::AsItIs};
    ui::Label Label1;
};

}  // namespace

bool editEventPodcast(std::string& audio, std::string& picture, std::string_view caption, const MediaPlace& place) {
    cvDlgPodCast form(audio, picture, caption, place);
    if (!modVorl::DisplayModal(form)) return false;
    audio = form.stAudio;
    picture = form.stImage;
    return true;
}

bool editEventImage(std::string& image, std::string_view caption, const MediaPlace& place) {
    cvDlgImage form(text::trim(image), caption, place);
    if (!modVorl::DisplayModal(form)) return false;
    image = form.stPath;
    return true;
}
