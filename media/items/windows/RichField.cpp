#include "media/items/windows/RichField.h"

#include "common/windows/FullSizeEditor.h"
#include "platform/Text.h"
#include "platform/ui/Text.h"

RichField::RichField(const std::string& richText, const MediaPlace& place) : given_(richText) {
    setTextRTF(richText);
    asLoaded_ = TextRTF();
    setIncludedFolder(place.project.IncludedFiles);
    setMinimumHeight(8 * fontMetrics().height());
    ui::setHint(this, "Double-click or press F2 to format the text");
    offerFullSize(*this, "fernBox",
                  [this, folder = place.project.IncludedFiles] { modPage_new::gDoRTF_EditDisplay(*this, folder); });
}

std::string RichField::stored() const {
    if (text::isBlank(ui::fromQt(Text()))) return {};
    return TextRTF() == asLoaded_ ? given_ : TextRTF();
}
