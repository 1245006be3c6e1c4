#include "media/windows/MediaDialog.h"

#include <QGroupBox>
#include <algorithm>

#include "common/SmallHelpers.h"
#include "common/windows/Pictures.h"
#include "platform/Files.h"
#include "platform/Text.h"
#include "platform/ui/Text.h"

MediaDialog::MediaDialog(std::string name, std::string_view title)
    : Dialog(std::move(name), title), column(new QVBoxLayout(this)) {}

QPushButton* MediaDialog::button(std::string_view caption, const char* handler, Work work) {
    auto* const made = new QPushButton(ui::toQt(caption));
    on(made, &QPushButton::clicked, handler, std::move(work));
    return made;
}

QBoxLayout* MediaDialog::frame(QBoxLayout& outer, std::string_view caption, QBoxLayout::Direction direction) {
    auto* const box = new QGroupBox(ui::toQt(caption));
    outer.addWidget(box);
    return new QBoxLayout(direction, box);
}

void MediaDialog::addButtons(std::initializer_list<QWidget*> others) {
    auto* const row = new QHBoxLayout;
    column->addLayout(row);
    for (QWidget* other : others) row->addWidget(other);
    auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    row->addWidget(buttons, 1);
    OKButton = buttons->button(QDialogButtonBox::Ok);
    OKButton->setDefault(true);
    on(OKButton, &QPushButton::clicked, "cmd_action_Click", [this] { confirm(); });
    on(buttons->button(QDialogButtonBox::Cancel), &QPushButton::clicked, "cmd_action_Click",
       [this] { finish("Cancel"); });
}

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

void fillLimited(ui::TextBox& box, int longest, const std::string& text) {
    box.setMaxLength(std::max(longest, static_cast<int>(text.size())));
    box.setText(text);
}

void digitsOnly(int& code) {
    if (code >= ' ') modVorl::DigitsOnlyKeyPress(code);
}
