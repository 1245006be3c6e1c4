#include "media/items/windows/PodcastDialog.h"

#include <QGuiApplication>
#include <QScopedValueRollback>
#include <algorithm>
#include <numeric>

#include "media/items/windows/ThumbnailDialog.h"
#include "media/items/windows/TranscriptDialog.h"
#include "media/windows/MediaControls.h"
#include "platform/ui/ItemViews.h"
#include "platform/ui/WritingDialog.h"

namespace {

using modPage_JUKEBOX::gJukebox_OrderPictures;

constexpr int kTimeColumn = 1;

class cvDlgMedia_Audio : public ui::WritingDialog {
  public:
    cvDlgMedia_Audio(const JukeboxItem& podcast, std::string_view caption, const MediaPlace& place)
        : WritingDialog("Media Dialog Audio", caption), edited(podcast), given_(podcast), place_(place) {
        addSource();
        addPictures();
        addButtons({button("Transcript && Captions", "cmd_action_Click",
                           [this] {
                               if (editTranscript(edited.item, "Transcript & Captions", place_)) UpdateOKState();
                           }),
                    button("Advanced", "cmd_action_Click", [this] {
                        if (editThumbnail(edited.item, "Advanced Podcast Properties", place_)) UpdateOKState();
                    })});
        on(&lst_pic, &ui::ListView::itemSelectionChanged, "lst_pic_Click", [this] {
            if (!filling_) showPicture();
        });
        holdNumber(txt_pic_occur);
        on(&txt_pic_occur, &ui::TextBox::changed, "txt_pic_occur_Change", [this] { takeTime(); });
        on(ui::events(&txt_pic_occur), &ui::WidgetEvents::lostFocus, "txt_pic_occur_LostFocus",
           [this] { leaveTime(); });
        on(&lst_pic, &ui::ListView::rowClick, "lst_pic_Click", [this] { sortByTime(); });

        lbl_src_path.showName(edited.item.stPath);
        FillPictureList();
        EnableOK(false);
    }

    JukeboxItem edited;

  private:
    void addSource() {
        QBoxLayout* const row = frame(*column, "Audio Source");
        row->addWidget(&lbl_src_path, 1);
        row->addWidget(button("Browse", "cmd_src_Click", [this] {
            if (place_.DoFileSelect(kPodcastFilter, "audio", edited.item.stPath)) UpdateOKState();
        }));
        row->addWidget(button("Reset", "cmd_src_Click", [this] {
            edited.item.stPath.clear();
            UpdateOKState();
        }));
    }

    void addPictures() {
        QBoxLayout* const sides = frame(*column, "Pictures");
        auto *const left = new QVBoxLayout, *const right = new QVBoxLayout;
        sides->addLayout(left, 1);
        sides->addLayout(right);
        left->addWidget(&lst_pic);
        lst_pic.setAccessibleName("Pictures");

        auto* const buttons = new QHBoxLayout;
        left->addLayout(buttons);
        QPushButton* const add = button("+", "cmdMedia_Click", [this] { addPicture(); });
        delete_ = button("-", "cmdMedia_Click", [this] { deletePicture(); });
        for (const auto& [sign, meaning] : {std::pair{add, "Add a picture"}, {delete_, "Delete the picture"}}) {
            buttons->addWidget(sign);
            sign->setAccessibleName(meaning);
            ui::setHint(sign, meaning);
        }
        buttons->addStretch();

        right->addWidget(&pic_prev, 1);
        ui::setHint(&pic_prev, "Podcast image will resize to 240h x 320w");
        auto* const rows = new QFormLayout;
        right->addLayout(rows);
        ui::addRow(*rows, "occurs at (secs):", txt_pic_occur);
    }

    void UpdateOKState() {
        lbl_src_path.showName(edited.item.stPath);
        EnableOK(!edited.item.stPath.empty());
    }

    // The position among the pictures; 0 for none.
    int GetSelectedRow() const { return lst_pic.selected() ? std::stoi(lst_pic.key(lst_pic.selected())) : 0; }

    void FillPictureList(int selected = 0) {
        std::vector<int> rows(edited.pictures.count());
        std::iota(rows.begin(), rows.end(), 1);
        std::ranges::stable_sort(rows, {}, [this](int row) { return edited.pictures[row].iOrder; });
        {
            const QScopedValueRollback started(filling_, true);
            lst_pic.clear();
            for (const int row : rows) {
                const JUKEBOXPictureRecord& picture = edited.pictures[row];
                const int line =
                    lst_pic.add({picture.stImageFile, std::to_string(picture.lngOccursAt)}, std::to_string(row));
                if (row == selected) lst_pic.select(line);
            }
        }
        showPicture();
    }

    void showPicture() {
        const int row = GetSelectedRow();
        const QScopedValueRollback started(filling_, true);
        timeBefore_.reset();
        delete_->setEnabled(row != 0);
        txt_pic_occur.setEnabled(row != 0);
        txt_pic_occur.setText(row ? std::to_string(edited.pictures[row].lngOccursAt) : "");
        pic_prev.clear();
        if (row) pic_prev.showFile(place_.pathOf(edited.pictures[row].stImageFile));
    }

    void addPicture() {
        JUKEBOXPictureRecord picture{.iOrder = number::toInteger(edited.pictures.count() + 1)};
        if (place_.DoFileSelect(kImageFilter, "picture", picture.stImageFile)) {
            edited.pictures.append(picture);
            FillPictureList();
        }
        UpdateOKState();
    }

    void deletePicture() {
        edited.pictures.remove(GetSelectedRow());
        gJukebox_OrderPictures(edited.pictures);
        FillPictureList();
        UpdateOKState();
    }

    void takeTime() {
        const int row = GetSelectedRow();
        if (filling_ || row == 0) return;
        Long& time = edited.pictures[row].lngOccursAt;
        if (!timeBefore_) timeBefore_ = time;
        timeChanged_ = true;
        time = modPage_JUKEBOX::typedSeconds(txt_pic_occur.text()).value_or(*timeBefore_);
        UpdateOKState();
    }

    // A click into the list takes the focus before it selects: the rows must not move until it has done so.
    void leaveTime() {
        if (focusWidget() != &lst_pic || !QGuiApplication::mouseButtons()) return sortByTime();
        if (const int row = GetSelectedRow()) {
            lst_pic.setCell(lst_pic.selected(), kTimeColumn, std::to_string(edited.pictures[row].lngOccursAt));
        }
    }

    void sortByTime() {
        if (!std::exchange(timeChanged_, false)) return;
        gJukebox_OrderPictures(edited.pictures);
        FillPictureList(GetSelectedRow());
    }

    bool hasChanges() const override { return edited != given_; }
    bool SaveDetails() override {
        gJukebox_OrderPictures(edited.pictures);
        return true;
    }

    const JukeboxItem& given_;
    const MediaPlace& place_;
    bool filling_ = false;
    bool timeChanged_ = false;        // since the list was sorted
    std::optional<Long> timeBefore_;  // stays when what is typed is no time
    FileLabel lbl_src_path;
    ui::ListView lst_pic{{"Picture", "Occurs At"}};
    QPushButton* delete_;
    PicturePreview pic_prev{{320, 240}, PicturePreview::Small::Enlarged};
    ui::TextBox txt_pic_occur;
};

}  // namespace

bool editPodcast(JukeboxItem& podcast, std::string_view caption, const MediaPlace& place) {
    cvDlgMedia_Audio form(podcast, caption, place);
    if (!modVorl::DisplayModal(form)) return false;
    podcast = form.edited;
    return true;
}
