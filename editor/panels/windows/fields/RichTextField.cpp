#include "editor/panels/windows/fields/RichTextField.h"

#include "common/IncludedFiles.h"
#include "common/windows/FullSizeEditor.h"
#include "editor/panels/PageRules.h"
#include "platform/ui/Colours.h"

RichTextField::RichTextField(Binding& panel, Field<std::string> field, bool missingWords)
    : panel_(panel), field_(std::move(field)) {
    box().setPlaceholderText("Double-click or F2 for the full-size editor");
    QPalette page = box().palette();
    page.setColor(QPalette::PlaceholderText, QColor(0, 0, 0, 140));  // the page is light on every desktop
    box().setPalette(page);
    box().keepMarks(missingWords);

    panel.atOtherRecord(field_, [this] { shownText_.reset(); });
    panel.atRefresh([this] { loadPage_RTF(); });
    panel.on(this, &fernBox::change, "fernRTF_change", [this] { storeText(); });
    offerFullSize(*this, "cvMain", [=, this] { DoRTF_EditDisplay(missingWords); });
    for (const auto linked : {&fernBox::LinkAdded, &fernBox::LinkEdited}) {
        panel.on(this, linked, "checkformedia", [this](int typeLink, const std::string& fullpath) {
            if (typeLink == kIncludeLink) checkformedia(fullpath, panel_.open().ProjectFolder.IncludedFiles);
        });
    }
}

// White, like the page of the course. A box without its toolbar would take the colour of one that is only read.
void RichTextField::showEvent(QShowEvent* event) {
    fernBox::showEvent(event);
    ui::setBackColour(box().viewport(), ui::numberOf(Qt::white));
}

void RichTextField::loadPage_RTF() {
    setEnabled(field_.find());
    setIncludedFolder(panel_.open().ProjectFolder.IncludedFiles);
    if (shownText_ == field_.value()) return;
    shownText_ = field_.value();
    // A text this long needs the bar anyway, and one that appears afterwards would have it laid out a second time.
    constexpr std::size_t kLongText = 12000;
    box().setVerticalScrollBarPolicy(shownText_->size() > kLongText ? Qt::ScrollBarAlwaysOn : Qt::ScrollBarAsNeeded);
    setTextRTF(*shownText_);
    refreshLinks();
}

void RichTextField::storeText() {
    if (panel_.isLoading()) return;
    shownText_ = box().document()->isEmpty() ? std::string() : TextRTF();
    panel_.store(field_, *shownText_);
}

void RichTextField::DoRTF_EditDisplay(bool missingWords) {
    editInFullSize(*this, panel_.open().ProjectFolder.IncludedFiles, missingWords, checkformedia);
}
