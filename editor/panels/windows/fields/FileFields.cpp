#include "editor/panels/windows/fields/FileFields.h"

#include "catalogue/PageStyles.h"
#include "common/Paths.h"
#include "document/PageIndex.h"
#include "editor/panels/windows/PictureResizing.h"
#include "platform/ui/Text.h"

namespace {

void imgDimensionsResize(Binding& panel, const std::string& name, const PictureFrame& look) {
    resizePicture(panel.open(), name, look.row, look.showsBoth);
    panel.refresh();
}

}  // namespace

FileField::FileField(PanelFrame& frame, const Caption& caption, Field<std::string> field, const FileKind& kind,
                     Shown shown)
    : panel_(frame.panel()), field_(std::move(field)), kind_(kind), shown_(shown) {
    lbl_picFrame_file.setReadOnly(true);
    lbl_picFrame_file.setFocusPolicy(Qt::NoFocus);
    lbl_picFrame_file.setPlaceholderText(shown == AnyName ? "No Source Selected" : "No source selected");
    auto* const row = new QHBoxLayout(this);
    row->setContentsMargins({});
    row->addWidget(&lbl_picFrame_file, 1);
    for (QWidget* part : std::initializer_list<QWidget*>{&lblDimensions, &browse_, &reset_}) row->addWidget(part);
    lblDimensions.hide();
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
    setFocusProxy(&browse_);  // which the caption leads to
    frame.add(caption, this);
    setFocusProxy(nullptr);  // Tab would stop here once more, behind all other controls

    panel_.atDisplay([this] { checked_.reset(); });
    panel_.atRefresh([this] { loadPictureLabel(); });
    panel_.on(&browse_, &QPushButton::clicked, "Hotspot cmd_picFrame_Browse_Click", [this] { browse(); });
    panel_.on(&reset_, &QPushButton::clicked, "cmd_picFrame_reset_Click", [this] { panel_.choose(field_, ""); });
}

// The page names its file without a path from now on, as the course does.
void FileField::useNameInProject() {
    OpenProject& open = panel_.open();
    const std::string name = files::nameOnDisk(path_);
    if (name.empty() || field_.value().find('\\') == std::string::npos) return;
    *field_.find() = name;
    MarkChanged(open.project, open.selected);
}

void FileField::loadPictureLabel() {
    setEnabled(field_.find());
    const ProjectFolders& folders = panel_.open().ProjectFolder;
    if (const std::string found = field_.value(); checked_ != folders.Root + found) {
        path_ = shown_ == IfThere ? imgFileCheck(found, kind_, folders) : userFile(found, folders);
        if (shown_ == IfThere) useNameInProject();
        checked_ = folders.Root + field_.value();
    }
    const std::string stored = field_.value();
    if (path_.empty()) path_ = userFile(stored, folders);  // it may have come since
    if (!files::exists(path_)) path_.clear();
    const bool isSet = shown_ == IfThere ? !path_.empty() : !stored.empty();
    const std::string name = shown_ == AnyPath ? stored : modMain::GetFileNameOfPath(stored);
    lbl_picFrame_file.setAccessibleName(browse_.accessibleName());
    lbl_picFrame_file.setText(isSet ? ui::readable(fileShrink(name)) : "");
    lbl_picFrame_file.setCursorPosition(0);
    ui::setHint(&lbl_picFrame_file, isSet ? stored : shown_ == AnyName ? "" : "Please select a source");
}

void FileField::browse() {
    const std::optional<Dimensions> former = dimensions_;
    std::string name;
    if (!mediaPlace(panel_.open()).DoFileSelect(kind_.filter, kind_.text, name)) return;
    // Also under the name it had: that file may have been missing.
    panel_.store(field_, name);
    panel_.markChanged();
    checked_.reset();
    panel_.refresh();
    if (dimensions_ != former) askToCheckHotSpots(panel_.open());
}

void FileField::showDimensions(std::function<std::optional<Dimensions>()> measure, std::function<void()> resize) {
    panel_.atRefresh([this, measure = std::move(measure)] {
        dimensions_.reset();
        if (!path_.empty()) ui::guarded("cvMain", "imgDimensionsDisplay", [&] { dimensions_ = measure(); });
        lblDimensions.setVisible(dimensions_.has_value());
        if (!dimensions_) return;
        lblDimensions.setCaption(dimensions_->caption());
        lblDimensions.setWarning(dimensions_->isTooWide);
    });
    panel_.on(&lblDimensions, &QToolButton::clicked, "imgDimensionsResize", std::move(resize));
}

void pictureFields(PanelFrame& frame, const Caption& caption, const Field<PageImage>& image, const PictureFrame& look) {
    const bool isDragItem = look.row == SIZE_DRAGDROP;
    auto* const file = new FileField(frame, caption, image[&PageImage::stFile], kPictureFiles,
                                     isDragItem ? FileField::AnyName : FileField::IfThere);
    file->showDimensions(
        [=] { return pictureDimensions(file->path(), look.recommendedWidth()); },
        [=, &frame] { imgDimensionsResize(frame.panel(), modMain::GetFileNameOfPath(file->path()), look); });
    frame.text("Text Alternative for image (used by screen readers)", image[&PageImage::stAlt]);
    if (!look.hasEffect) return;
    frame.beside().choice("Image Effect", rowsOf(garrImageEffects, &ImageEffect::stLabel), image[&PageImage::iEffect]);
}
