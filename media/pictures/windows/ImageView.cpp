#include "media/pictures/windows/ImageView.h"

#include <QKeyEvent>
#include <array>
#include <map>

#include "common/FileServices.h"
#include "common/Reporter.h"
#include "common/windows/Pictures.h"
#include "media/FolderTables.h"
#include "media/pictures/PictureStrip.h"
#include "media/pictures/windows/ImageResize.h"
#include "media/windows/MediaControls.h"
#include "platform/Text.h"
#include "platform/files/Links.h"
#include "platform/ui/Application.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Text.h"

namespace {

constexpr QSize kPreview(280, 280), kThumbnail(64, 64);

// A picture stretched to its box, with room for a frame around it.
class ImageBox : public QLabel {
  public:
    explicit ImageBox(QSize size = kThumbnail) : size_(size) {
        setFixedSize(size + QSize(2 * kMargin, 2 * kMargin));
        setAlignment(Qt::AlignCenter);
        setLineWidth(kMargin - 1);
    }
    // A null picture leaves the box empty.
    void showPicture(const QImage& picture) {
        setPixmap(picture.isNull() ? QPixmap() : modPNGlibrary::onWhite(picture, size_, false, devicePixelRatioF()));
    }

  private:
    static constexpr int kMargin = 4;
    QSize size_;
};

// The thumbnails are one stop of the Tab key; while they have the keyboard, the frame has the colour of a selection.
class Thumbnails : public QWidget {
  public:
    Thumbnails() {
        setFocusPolicy(Qt::StrongFocus);
        setAccessibleName("Thumbnails");
        auto* const row = new QHBoxLayout(this);
        row->setContentsMargins({});
        row->addStretch();
        for (ImageBox& box : Image1) row->addWidget(&box);
        row->addStretch();
    }

    std::array<ImageBox, PictureStrip::kPlaces> Image1;

  protected:
    bool event(QEvent* event) override {
        if (event->type() == QEvent::FocusIn || event->type() == QEvent::FocusOut) {
            QPalette colours;
            if (hasFocus()) colours.setColor(QPalette::WindowText, colours.color(QPalette::Highlight));
            setPalette(colours);
        }
        return QWidget::event(event);
    }
    // Enter would go on to the dialog, and press a button there.
    void keyPressEvent(QKeyEvent* event) override { event->setAccepted(event->key() != Qt::Key_Escape); }
};

// Opens the resizer for one picture, and brings the table up to date: "Save As" may have replaced another of its
// pictures. True when one of them is not what it was.
bool gDisplay_ImageResources(const std::string& folder, Records<ImageFileEntry>& garrImageFiles, int index,
                             const PicturesSaved& tell) {
    const auto saved = modImageManip::gImageManip_View_Single(folder, garrImageFiles[index].stFileName, {}, true);
    if (!saved.empty()) tell(saved);
    bool changed = !saved.empty();
    for (ImageFileEntry& entry : garrImageFiles) {
        const std::string path = files::joined(folder, entry.stFileName);
        const auto isEntry = [&](const ReplacedPicture& picture) { return files::isSameFile(picture.path, path); };
        if (&entry != &garrImageFiles[index] && std::ranges::none_of(saved, isEntry)) continue;
        const PictureSize size = modImageManip::gGetImageDimensions(path);
        changed |= size != PictureSize{entry.iWidth, entry.iHeight};
        entry.iWidth = size.width;
        entry.iHeight = size.height;
    }
    return changed;
}

class cvImageView : public ui::ChoiceDialog {
  public:
    cvImageView(std::string folder, Records<ImageFileEntry> pictures, PicturesSaved saved)
        : ChoiceDialog("cvImageView", "Image View"),
          pub_stPath(std::move(folder)),
          garrImageFiles(std::move(pictures)),
          saved_(std::move(saved)) {
        column->setSizeConstraint(QLayout::SetFixedSize);
        column->addWidget(&preview_, 0, Qt::AlignHCenter);
        for (QLabel* label : std::initializer_list<QLabel*>{&name_, &width_, &height_}) {
            label->setAlignment(Qt::AlignCenter);
            column->addWidget(label);
        }
        auto* const row = new QHBoxLayout;
        column->addLayout(row);
        row->addWidget(back_ = pagingButton("<", "Earlier pictures", -1));
        row->addWidget(&thumbnails_, 1);
        row->addWidget(on_ = pagingButton(">", "Later pictures", 1));
        addFoot(*column, SB, button("Exit", "Command1_Click", [this] { finish(""); }));
        followPointerAndKeys();
    }

  private:
    QPushButton* pagingButton(const char* caption, const char* name, int step) {
        QPushButton* const made = button(caption, "Command2_Click", [this, step] {
            strip_.move(step);
            if (!strip_.canMove(step)) thumbnails_.setFocus();  // else the next key would press "Exit"
            RepopulateImages();
        });
        made->setAccessibleName(name);
        made->setFixedSize(2 * fontMetrics().height(), kThumbnail.height());
        return made;
    }

    void followPointerAndKeys() {
        using ui::WidgetEvents;
        for (int place = 0; place < PictureStrip::kPlaces; ++place) {
            WidgetEvents* const thumbnail = ui::events(&thumbnails_.Image1[place]);
            on(thumbnail, &WidgetEvents::mouseDown, "Image1_Click", [this, place] { select(place); });
            on(thumbnail, &WidgetEvents::doubleClick, "Image1_DblClick", [this, place] {
                select(place);
                resizeSelected();
            });
        }
        on(ui::events(&preview_), &WidgetEvents::doubleClick, "Image1_DblClick", [this] { resizeSelected(); });
        on(ui::events(&thumbnails_), &WidgetEvents::keyDown, "Image1_KeyDown", [this](QKeyEvent* event) {
            const int key = event->key();
            if (key == Qt::Key_Return || key == Qt::Key_Enter) return resizeSelected();
            if (key == Qt::Key_Left || key == Qt::Key_Up) strip_.moveSelection(-1);
            if (key == Qt::Key_Right || key == Qt::Key_Down) strip_.moveSelection(1);
            RepopulateImages();
        });
        ui::setHint(&preview_, "Double-click to resize");
    }

    void onLoad() override {
        const ui::BusyPointer busy;
        for (int place = strip_.placesInUse(); place < PictureStrip::kPlaces; ++place) thumbnails_.Image1[place].hide();
        RepopulateImages();
        thumbnails_.setFocus();
    }

    void select(int place) {
        strip_.selectAt(place);
        RepopulateImages();
    }

    void resizeSelected() {
        if (!gDisplay_ImageResources(pub_stPath, garrImageFiles, strip_.selected(), saved_)) return;
        pictures_.clear();
        RepopulateImages();
    }

    void RepopulateImages() {
        std::erase_if(pictures_,
                      [&](const auto& held) { return !strip_.shows(held.first) && held.first != strip_.selected(); });
        for (int place = 0; place < strip_.placesInUse(); ++place) {
            ImageBox& box = thumbnails_.Image1[place];
            const int index = strip_.pictureAt(place);
            box.showPicture(RepopulateImages_GetImage(index));
            box.setFrameShape(index == strip_.selected() ? QFrame::Box : QFrame::NoFrame);
            box.setToolTip(ui::asHint(ui::readable(garrImageFiles[index].stFileName)));
        }
        back_->setEnabled(strip_.canMove(-1));
        on_->setEnabled(strip_.canMove(1));
        DoImagesClick();
    }

    // One reading serves thumbnail and preview: a photograph takes no longer at the larger of the two sizes.
    const QImage& RepopulateImages_GetImage(int index) {
        const auto [held, isNew] = pictures_.try_emplace(index);
        if (isNew) {
            held->second = modPNGlibrary::readPicture(files::joined(pub_stPath, garrImageFiles[index].stFileName),
                                                      kPreview * devicePixelRatioF());
        }
        return held->second;
    }

    void DoImagesClick() {
        const ImageFileEntry& entry = garrImageFiles[strip_.selected()];
        preview_.showPicture(RepopulateImages_GetImage(strip_.selected()));
        name_.showName(entry.stFileName);
        width_.setCaption("Width: " + std::to_string(entry.iWidth) + " Pixels");
        height_.setCaption("Height: " + std::to_string(entry.iHeight) + " Pixels");
    }

    const std::string pub_stPath;
    Records<ImageFileEntry> garrImageFiles;
    const PicturesSaved saved_;
    PictureStrip strip_{garrImageFiles.count()};
    std::map<int, QImage> pictures_;  // those on view, by their place in the table

    ImageBox preview_{kPreview};
    FileLabel name_;
    ui::Label width_, height_;
    Thumbnails thumbnails_;
    QPushButton *back_, *on_;
    ui::StatusBar SB;  // has nothing to say
};

}  // namespace

void modImageManip::gImageManip_View(const std::string& folder, const PicturesSaved& saved) {
    reported("modImageManip", "gImageManip_View", [&] {
        Records<ImageFileEntry> garrImageFiles = gImageManip_GetFiles(folder);
        if (garrImageFiles.empty()) return modVorl::ShowWarning("No Images found in folder.");
        cvImageView form(folder, std::move(garrImageFiles), saved);
        modVorl::DisplayModal(form);
    });
}

void modImageManip::gImageManip_GetPath(const PicturesSaved& saved) {
    reported("modImageManip", "gImageManip_GetPath", [&] {
        if (const std::string folder = gBrowseForFolder(""); !text::isBlank(folder)) gImageManip_View(folder, saved);
    });
}
