#include "media/items/windows/JukeboxDialog.h"

#include "common/Reporter.h"
#include "media/items/Playlist.h"
#include "media/items/windows/PodcastDialog.h"
#include "media/video/windows/VideoDialog.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"

namespace {

// `verb` opens the caption. A kind without a dialog counts as cancelled.
bool show_next_dialog(JukeboxItem& edited, const std::string& verb, const MediaPlace& place) {
    if (edited.item.iMediaType == JUKEBOX_PODCAST) return editPodcast(edited, verb + " Podcast Source", place);
    return edited.item.iMediaType == JUKEBOX_VIDEO && editVideo(edited.item, verb + " Video Source", place);
}

// Asks for the kind of a new item, and stays behind the dialog of that kind.
class cvDlgMedia : public ui::ChoiceDialog {
  public:
    cvDlgMedia(JukeboxItem& added, const MediaPlace& place)
        : ChoiceDialog("Media Dialog", "Add Item"), added_(added), place_(place) {
        constexpr const char* arrDesc[] = {"An audio file played with accompanying images",
                                           "A video with optional transcript and captions"};
        QRadioButton* const podcast = opt_med_type.add("Podcast");
        QBoxLayout* const inside = frame(*column, "Please select the media type to add", QBoxLayout::TopToBottom);
        inside->addWidget(opt_med_type.add("Video"));
        inside->addWidget(podcast);
        column->addWidget(&lblDesc);
        lblDesc.setMinimumWidth(fontMetrics().horizontalAdvance(arrDesc[JUKEBOX_PODCAST] + QString("    ")));
        addButtons();
        OKButton().setText("Next");
        on(&opt_med_type, &ui::OptionGroup::changed, "opt_med_type_Click", [=, this] {
            added_.item.iMediaType = number::toInteger(opt_med_type.value());
            lblDesc.setCaption(arrDesc[opt_med_type.value()]);
        });
        opt_med_type.setValue(JUKEBOX_VIDEO);
    }

  private:
    bool SaveDetails() override {
        if (show_next_dialog(added_, "New", place_)) return true;
        finish("");  // Cancel in the next dialog ends this one too
        return false;
    }

    JukeboxItem& added_;
    const MediaPlace& place_;
    ui::OptionGroup opt_med_type;
    ui::Label lblDesc;
};

}  // namespace

bool modPage_JUKEBOX::show_dialog_jukebox(int owner, int position, Records<JUKEBOXItemRecord>& items,
                                          Records<JUKEBOXPictureRecord>& pictures, const MediaPlace& place) {
    return reported("modJukebox", "show_dialog_jukebox", false, [&] {
        JukeboxItem edited;
        if (position == 0) {
            cvDlgMedia form(edited, place);
            if (!modVorl::DisplayModal(form)) return false;
        } else {
            edited = itemAt(position, items, pictures);
            if (!show_next_dialog(edited, "Edit", place)) return false;
        }
        storeItem(std::move(edited), owner, position, items, pictures);
        return true;
    });
}
