#include "media/pictures/windows/ImageResize.h"

#include <QGridLayout>
#include <QMenuBar>
#include <QPainter>
#include <QPainterPath>
#include <array>

#include "common/LinkedFolders.h"
#include "common/Paths.h"
#include "common/Reporter.h"
#include "common/windows/Pictures.h"
#include "media/pictures/windows/PictureCanvas.h"
#include "media/pictures/windows/WebPic.h"
#include "platform/Questions.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Text.h"

namespace {

struct SaveFormat {
    ImageFileType format;
    const char* caption;
    const char* filter;  // null for a format that Save As does not offer
    const char* extension;
    const char* failure;
};
constexpr SaveFormat kSaveFormats[] = {
    {ImageFileType::Gif, "GIF Images (GIF)", "GIF image (*.gif)|*.gif", ".gif", "Unable to save to GIF."},
    {ImageFileType::Jpeg, "JPEG Images (JPG)", "JPG image (*.jpg)|*.jpg", ".jpg", "Unable to save to JPG."},
    {ImageFileType::Png, "Portable Network Graphics (PNG)", "PNG image (*.png)|*.png", ".png",
     "Unable to save to PNG."},
    {ImageFileType::Bmp, "Bitmaps (BMP)", nullptr, nullptr, "Unable to save to BMP."},
    {ImageFileType::WebP, "WebP Images (WEBP)", nullptr, nullptr, "Unable to save to WEBP."},
    {ImageFileType::Emf, "Metafiles (EMF)", nullptr, nullptr, "Unable to save to EMF."},
    {ImageFileType::Tga, "Targa Images (TGA)", nullptr, nullptr, "Unable to save to TGA."},
    {ImageFileType::Tif, "TIFF Images (TIF)", nullptr, nullptr, "Unable to save to TIF."},
    {ImageFileType::Wbmp, "ZSoft Paintbrush (WBMP)", nullptr, nullptr, "Unable to save to WBMP."}};

class cvImageResizePercent : public ui::ChoiceDialog {
  public:
    cvImageResizePercent() : ChoiceDialog("cvImageResizePercent", "Resize Percent") {
        for (int percent = 10; percent <= 200; percent += 10) {
            const char* const effect = percent < 100 ? "decrease" : percent > 100 ? "increase" : "no change";
            Combo1.add(std::to_string(percent) + " Percent (" + effect + ")", percent);
        }
        Combo1.setRow(Combo1.findData(100));
        auto* const rows = new QFormLayout;
        column->addLayout(rows);
        ui::addRow(*rows, "Resize", Combo1);
        SB.setSizeGripEnabled(false);
        addButtons({&SB});
        EnableOK(false);
        on(&Combo1, &QComboBox::currentIndexChanged, "Combo1_Click", [this] { EnableOK(true); });
    }
    int pub_iRet() const { return Combo1.dataOf(Combo1.row()); }

  private:
    bool SaveDetails() override {
        if (pub_iRet() != 100) return true;
        modVorl::ShowWarning("No change.");
        Combo1.setFocus();
        return false;
    }

    ui::ComboBox Combo1;
    ui::StatusBar SB;  // has nothing to say
};

// The picture under the outlines of the recommended sizes.
class GuidedPicture : public PictureCanvas {
  public:
    std::vector<QSize> guides;  // the largest last

  private:
    void paintOver(QPainter& painter) override {
        for (std::size_t i = 0; i < guides.size(); ++i) {
            QPainterPath edges(QPointF(0, guides[i].height()));
            edges.lineTo(guides[i].width(), guides[i].height());
            edges.lineTo(guides[i].width(), 0);
            stroke(painter, edges, i == 0 ? Qt::red : Qt::blue);
        }
    }
};

// A side of a picture with its caption; red when it matters.
struct Measure {
    ui::Label caption, value;

    void show(const std::string& text, int pixels, bool red) {
        caption.setCaption(text);
        value.setCaption(pixels > 0 ? std::to_string(pixels) + " Pxs" : "N/A");
        QPalette colours;
        const bool isDark = colours.color(QPalette::Window).lightness() < 128;
        if (red) colours.setColor(QPalette::WindowText, isDark ? QColor(0xFF, 0x80, 0x80) : QColor(0xC0, 0, 0));
        for (ui::Label* label : {&caption, &value}) label->setPalette(colours);
    }
    void setVisible(bool visible) {
        for (ui::Label* label : {&caption, &value}) label->setVisible(visible);
    }
};

class cvImageResize : public ui::Dialog {
  public:
    cvImageResize(const std::string& path, ImageFileType format, std::optional<DesignSizeRow> row, bool showBoth)
        : Dialog("cvImageResize", "Image Resizing"),
          file_(path),
          format_(&*std::ranges::find(kSaveFormats, format, &SaveFormat::format)),
          firstRow_(row.value_or(SIZE_TEXTGRAPH)),
          pub_bShowBoth(showBoth),
          wPic(path) {
        auto* const column = new QVBoxLayout(this);
        auto* const menus = new QMenuBar;
        column->setMenuBar(menus);
        addFileMenu(*menus->addMenu("File"));
        addImageMenu(*menus->addMenu("Image"));
        column->addLayout(measures());
        column->addWidget(canvas_->inScrollArea(), 1);
        column->addWidget(&TabStrip1);
        column->addWidget(&SB);

        TabStrip1.setShape(QTabBar::RoundedSouth);
        for (std::size_t tab = 0; tab < (row ? 1 : garrDesignSizes.size()); ++tab) {
            TabStrip1.add(garrDesignSizes[firstRow_ + tab].stCaption);
        }
        on(&TabStrip1, &ui::TabStrip::changed, "TabStrip1_Click", [this] { DoGuideLinesDisplay(); });
        TabStrip1.select(1);
        resize((QSize(12405, 10140) / ui::kTwipsPerPixel).boundedTo(modVorl::roomFor(*this)));
    }

    std::vector<ReplacedPicture> replaced;

  private:
    QAction* addItem(QMenu& menu, const char* caption, const char* handler, std::function<void()> work) {
        QAction* const item = menu.addAction(caption);
        on(item, &QAction::triggered, handler, std::move(work));
        return item;
    }

    void addFileMenu(QMenu& menu) {
        addItem(menu, "Reload Image", "DoFile_Load", [this] {
            wPic.reload();
            DoFileDetails();
        });
        menu.addSeparator();
        addItem(menu, "Save", "DoFile_Save", [this] { write(file_, *format_); })->setShortcut(QKeySequence::Save);
        QMenu* const formats = menu.addMenu("Save As");
        for (const SaveFormat& format : kSaveFormats) {
            addItem(*formats, format.caption, "mnuF1_Click", [this, &format] {
                saveAs(format);
            })->setVisible(format.filter != nullptr);
        }
        menu.addSeparator();
        addItem(menu, "Close", "mnuF_Click", [this] { hide(); });
    }

    void addImageMenu(QMenu& menu) {
        undo_ = addItem(menu, "Undo", "ResizeImageUndo", [this] {
            wPic.undo();
            DoFileDetails();
        });
        undo_->setShortcut(QKeySequence::Undo);
        menu.addSeparator();
        QMenu &widths = *menu.addMenu("Resize Using Width"), &heights = *menu.addMenu("Resize Using Height");
        mnuR1 = {addItem(widths, "", "mnuR1_Click", [this] { resizeBy(withWidth, sizes().iHalfWidth); }),
                 addItem(widths, "Snap to Recommended Full Page Width", "mnuR1_Click",
                         [this] { resizeBy(withWidth, sizes().iFullWidth); })};
        mnuR2 = {addItem(heights, "", "mnuR2_Click", [this] { resizeBy(withHeight, sizes().iHalfHeight); }),
                 addItem(heights, "Snap to Recommended Full Page Height", "mnuR2_Click",
                         [this] { resizeBy(withHeight, sizes().iFullHeight); })};
        QMenu& general = *menu.addMenu("General Resize");
        addItem(general, "Resize to 50%", "ResizeImageItem", [this] { resizeBy(byPercent, 50); });
        addItem(general, "Select Resize Percentage", "Display_ImageResizePerc", [this] {
            cvImageResizePercent chooser;
            if (modVorl::DisplayModal(chooser)) resizeBy(byPercent, chooser.pub_iRet());
        });
    }

    QGridLayout* measures() {
        auto* const grid = new QGridLayout;
        int place = 0;
        for (std::array<Measure, 2>* pair : {&current_, &half_, &full_}) {
            for (int side = 0; side < 2; ++side) {
                grid->addWidget(&(*pair)[side].caption, side, place);
                grid->addWidget(&(*pair)[side].value, side, place + 1);
            }
            grid->setColumnStretch(place + 1, 1);
            place += 2;
        }
        return grid;
    }

    bool hasPicture() const { return !wPic.picture().isNull(); }
    const DesignSize& sizes() const { return garrDesignSizes[firstRow_ + TabStrip1.selected() - 1]; }

    void DoGuideLinesDisplay() {
        const DesignSize& row = sizes();
        const bool both = pub_bShowBoth && row.bShowBoth;
        canvas_->guides = {{row.iHalfWidth, row.iHalfHeight}};
        if (both) canvas_->guides.emplace_back(row.iFullWidth, row.iFullHeight);

        const QString snap = both ? "Snap to Recommended Half Page " : "Snap to Recommended ";
        mnuR1[0]->setText(snap + "Width");
        mnuR2[0]->setText(snap + "Height");
        for (QAction* fullPage : {mnuR1[1], mnuR2[1]}) fullPage->setVisible(both);

        const std::string recommended = both ? "Recommended 1/2 " : "Recommended ";
        half_[0].show(recommended + "Width:", row.iHalfWidth, row.bWidthKey);
        half_[1].show(recommended + "Height:", row.iHalfHeight, row.bHeightKey);
        full_[0].show("Recommended Full Width:", row.iFullWidth, row.bWidthKey);
        full_[1].show("Recommended Full Height:", row.iFullHeight, row.bHeightKey);
        for (Measure& side : full_) side.setVisible(both);
        DoFileDetails();
    }

    void DoFileDetails() {
        const PictureSize size = wPic.size();
        current_[0].show("Current Width:", size.width, size.width > sizes().iHalfWidth);
        current_[1].show("Current Height:", size.height, size.height > sizes().iHalfHeight);
        canvas_->setPicture(wPic.picture(), canvas_->guides.back() + QSize(1, 1));
        undo_->setEnabled(wPic.canUndo());
        SB.setText(modMain::GetFileNameOfPath(file_) + fileState());
    }

    // Nothing asks at closing, so this says whether the file holds what is shown.
    std::string fileState() const {
        if (!hasPicture()) return ": " + modPNGlibrary::whyNoPicture(file_);
        if (wPic.picture().cacheKey() != inFile_.cacheKey()) return ": not saved yet (File, Save)";
        return replaced.empty() ? "" : ": saved";
    }

    void resizeBy(PictureSize (*rule)(PictureSize, int), int value) {
        if (!hasPicture() || !wPic.resize(rule(wPic.size(), value))) modVorl::ShowWarning("Unable to resize image.");
        DoFileDetails();
    }

    void saveAs(const SaveFormat& format) {
        if (!format.filter) return;
        if (!hasPicture()) return modVorl::ShowWarning(format.failure);
        questions::FileDialog CD{
            .filter = format.filter, .folder = modMain::GetFolderOfPath(file_), .defaultExtension = format.extension};
        const std::string path = questions::asker().saveFile(CD);
        if (!path.empty()) write(path, format);
    }

    void write(const std::string& path, const SaveFormat& format) {
        if (!hasPicture()) return modVorl::ShowWarning(format.failure);
        if (!checkNoLinkOut(path, format.failure)) return;
        if (isAnimated(path) &&
            !questions::confirmLoss("This picture is animated. Replace it by a still picture?", "Image Resizing")) {
            return;
        }
        if (path == file_ && wPic.isForeign(path) &&
            !questions::confirmLoss("Another program has changed " + files::shown(path) +
                                        " since it was opened or saved here.\r\rDo you want to replace it? Save As "
                                        "keeps both.",
                                    "Image Resizing")) {
            return;
        }
        const QSize before = (path == file_ ? inFile_ : modPNGlibrary::readPicture(path)).size();
        const files::Outcome saved = wPic.save(path, format.format);
        if (!saved) return modVorl::ShowWarning(format.failure + ("\r\n\r\n" + saved.reason()));
        file_ = path;
        format_ = &format;
        inFile_ = wPic.picture();
        noteReplaced({path, {before.width(), before.height()}, wPic.size()});
        DoFileDetails();
    }

    // A file that is saved several times is noted once, from its first size to its last.
    void noteReplaced(const ReplacedPicture& picture) {
        const auto onMachine = [](const ReplacedPicture& each) { return files::toMachine(each.path); };
        const auto known = std::ranges::find(replaced, onMachine(picture), onMachine);
        if (known == replaced.end()) return replaced.push_back(picture);
        known->after = picture.after;
    }

    std::string file_;  // what Save writes, and how
    const SaveFormat* format_;
    const int firstRow_;  // of garrDesignSizes, in the first tab
    const bool pub_bShowBoth;
    WebPic wPic;
    QImage inFile_ = wPic.picture();  // the step that the file holds

    std::array<Measure, 2> current_, half_, full_;  // width and height
    GuidedPicture* const canvas_ = new GuidedPicture;
    ui::TabStrip TabStrip1;
    ui::StatusBar SB;
    QAction* undo_;
    std::array<QAction*, 2> mnuR1, mnuR2;  // half page and full page
};

}  // namespace

std::vector<ReplacedPicture> modImageManip::gImageManip_View_Single(const std::string& folder, const std::string& file,
                                                                    std::optional<DesignSizeRow> row, bool showBoth) {
    return reported("modImageManip", "gImageManip_View_Single", std::vector<ReplacedPicture>(), [&] {
        const std::string path = files::inside(folder, file);
        const ImageFileType format = formatOfName(file);
        if (!files::exists(path) || format == ImageFileType::Unknown) {
            modVorl::ShowWarning(files::exists(path) ? "File not recognised as an image file." : "File not found.");
            return std::vector<ReplacedPicture>();
        }
        return gImageManip_View_Single_Display(path, format, row, showBoth);
    });
}

std::vector<ReplacedPicture> modImageManip::gImageManip_View_Single_Display(const std::string& path,
                                                                            ImageFileType format,
                                                                            std::optional<DesignSizeRow> row,
                                                                            bool showBoth) {
    cvImageResize form(path, format, row, showBoth);
    modVorl::DisplayModal(form);
    return form.replaced;
}
