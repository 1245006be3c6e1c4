#include "designs/windows/ColourChoice.h"
#include "editor/panels/windows/PagePanel.h"
#include "platform/ui/Colours.h"

namespace {

constexpr int kLastIndex = 20, kRowOfOddIndex = 9;
constexpr QSize kSwatchSize(40, 14);

void InputIndex_PopulateCombo(ui::ComboBox& list) {
    list.clear();
    list.add("<Not Set>", 0);
    for (int index = 1; index <= kLastIndex; ++index) list.add(std::to_string(index), index);
}

void indexField(PanelFrame& frame, const char* caption, const Field<Integer>& index) {
    ui::ComboBox& list = frame.choice(caption, InputIndex_PopulateCombo, index, kRowOfOddIndex);
    frame.panel().atRefresh([&list, index] {
        if (index.value() == -1) list.setRow(-1);
    });
}

// A shade is on or off, and while it is on a button shows its colour.
void backgroundFields(PanelFrame& frame, const Field<Integer>& background, const Field<Long>& colour) {
    Binding& panel = frame.panel();
    frame.options({"No Background", "Background Shade"}, background);
    QPushButton& swatch = frame.beside().button("", "picCol_Click", [&panel, colour] {
        Long picked = colour.value();
        if (modColour::DoTheColours(picked)) panel.choose(colour, picked);
    });
    swatch.setAccessibleName("Shade Colour");
    swatch.setIconSize(kSwatchSize);
    frame.showWhile(swatch, [background] { return background.value() == 1; });
    panel.atRefresh([&swatch, colour] {
        QPixmap picture(kSwatchSize * swatch.devicePixelRatioF());
        picture.fill(ui::colour(colour.value()));
        swatch.setIcon(picture);
    });
}

}  // namespace

void layOut(PagePanel<OPEN_IN>& panel) {
    const Field<OPEN_INRecord>& page = panel.page;
    panel.frame("Top of Page Text").richText("", page[&OPEN_INRecord::stText]);
    panel.frame("Left Hand Side of Page Text").richText("", page[&OPEN_INRecord::stSideText]);
    PanelFrame& input = panel.frame("Input Index");
    indexField(input, "", page[&OPEN_INRecord::iStatement]);
    input.beside().check("Show 'Printable Version' Message", page[&OPEN_INRecord::bShowPrint]);
}

void layOut(PagePanel<OPENFEED>& panel) {
    const Field<OPENFEEDRecord>& page = panel.page;
    panel.frame("Text (Top)").richText("", page[&OPENFEEDRecord::stText]);

    PanelFrame& left = panel.frame("Left Hand Panel");
    left.text("Header (Left)", page[&OPENFEEDRecord::stTitle1]);
    indexField(left.beside(), "Index (Left)", page[&OPENFEEDRecord::iStatement1]);
    left.richText("Text (Left)", page[&OPENFEEDRecord::stColumnText1]);
    backgroundFields(left, page[&OPENFEEDRecord::iBackground1], page[&OPENFEEDRecord::lngColour1]);

    PanelFrame& right = panel.frame("Right Hand Panel");
    right.text("Header (Right)", page[&OPENFEEDRecord::stTitle2]);
    indexField(right.beside(), "Index (Right)", page[&OPENFEEDRecord::iStatement2]);
    backgroundFields(right, page[&OPENFEEDRecord::iBackground2], page[&OPENFEEDRecord::lngColour2]);
}
