#include "media/items/windows/ThumbnailDialog.h"

#include "media/windows/MediaControls.h"
#include "platform/Text.h"
#include "platform/ui/ChoiceDialog.h"

namespace {

constexpr int kLongestToolTip = 30;

class cvDlgMediaAdv : public ui::ChoiceDialog {
  public:
    cvDlgMediaAdv(const JUKEBOXItemRecord& item, std::string_view caption, const MediaPlace& place)
        : ChoiceDialog("cvDlgMediaAdv", caption), stThumb(item.stThumbnail) {
        auto* const notes = new ui::Label(
            "Thumbnail not required if only one item for display.\n"
            "System will assign a default image if none defined here.\n"
            "CVTV Embed Video will assign the default image used in the Corvane catalogue for the video.");
        column->addWidget(notes);

        QBoxLayout* const image = frame(*column, "Thumbnail Image");
        image->addWidget(new ui::Label("Filename"));
        image->addWidget(&lblPath, 1);
        image->addWidget(button("Browse", "cmd_media_Click", [this, &place] {
            if (place.DoFileSelect(kImageFilter, "Image", stThumb)) ShowThumbnail();
        }));
        image->addWidget(reset_ = button("Reset", "cmd_media_Click", [this] {
                             stThumb.clear();
                             ShowThumbnail();
                         }));

        QBoxLayout* const tip = frame(*column, "Thumbnail Tooltip");
        auto* const label = new ui::Label("Tooltip Text");
        label->setField(&txtTT);
        tip->addWidget(label);
        tip->addWidget(&txtTT, 1);
        tip->addWidget(new ui::Label("(Maximum 30 characters)"));
        addButtons();

        fillLimited(txtTT, kLongestToolTip, item.stToolTip);
        ShowThumbnail();
    }

    std::string stThumb;
    ui::TextBox txtTT;

  private:
    void ShowThumbnail() {
        lblPath.showName(stThumb);
        reset_->setEnabled(!text::isBlank(stThumb));
    }

    FileLabel lblPath{"< Use Default Thumbnail >"};
    QPushButton* reset_;
};

}  // namespace

bool editThumbnail(JUKEBOXItemRecord& item, std::string_view caption, const MediaPlace& place) {
    cvDlgMediaAdv form(item, caption, place);
    if (!modVorl::DisplayModal(form)) return false;
    item.stThumbnail = form.stThumb;
    item.stToolTip = form.txtTT.text();
    return true;
}
