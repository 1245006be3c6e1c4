#include "media/windows/MediaControls.h"

#include <algorithm>

#include "common/InputChecks.h"
#include "common/windows/Pictures.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/ui/Text.h"

FileLabel::FileLabel(std::string none) : none_(std::move(none)) {
    constexpr int kShownCharacters = 36;
    setTextFormat(Qt::PlainText);
    setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
    setMinimumWidth(std::max(kShownCharacters * fontMetrics().averageCharWidth(),
                             fontMetrics().horizontalAdvance(ui::toQt(none_ + " "))));
    showName({});
}

void FileLabel::showName(const std::string& name) {
    const bool named = !text::isBlank(name);
    shown_ = ui::readable(named ? text::trim(name) : none_);
    setForegroundRole(named ? QPalette::WindowText : QPalette::PlaceholderText);
    ui::setHint(this, name);
    fit();
}

void FileLabel::fit() {
    setText(fontMetrics().elidedText(shown_, Qt::ElideMiddle, width()));
}

PicturePreview::PicturePreview(QSize room, Small small) : room_(room), small_(small) {
    setFrameShape(QFrame::StyledPanel);
    setAlignment(Qt::AlignCenter);
    setWordWrap(true);
    setMinimumSize(room.grownBy(contentsMargins()));
    setAccessibleName("Preview");
}

QSize PicturePreview::showFile(const std::string& path) {
    const QImage image = modPNGlibrary::readPicture(path);
    if (image.isNull()) {
        setText(ui::toQt(modPNGlibrary::whyNoPicture(path)));
        return {};
    }
    const QSize room = small_ == Small::Enlarged ? room_ : room_.boundedTo(image.size());
    const QSize size = image.size().scaled(room, Qt::KeepAspectRatio).expandedTo({1, 1});
    setPixmap(modPNGlibrary::onWhite(image, size, false, devicePixelRatioF()));
    return image.size();
}

void addFoot(QBoxLayout& column, ui::StatusBar& bar, QWidget* exit) {
    auto* const foot = new QHBoxLayout;
    column.addLayout(foot);
    bar.setSizeGripEnabled(false);
    foot->addWidget(&bar, 1);
    foot->addWidget(exit);
}

void fillLimited(ui::TextBox& box, int longest, const std::string& text) {
    box.setMaxLength(std::max(longest, static_cast<int>(text.size())));
    box.setText(text);
}

void holdNumber(ui::TextBox& box) {
    QObject::connect(&box, &ui::TextBox::keyPress, [](int& code) {
        if (code >= ' ') modVorl::DigitsOnlyKeyPress(code);
    });
    ui::firstClickSelects(&box);
}
