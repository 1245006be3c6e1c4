#include "catalogue/PageStyles.h"
#include "common/windows/PageOrientations.h"
#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/FileFields.h"
#include "editor/panels/windows/fields/OrientationField.h"

namespace {

constexpr int kFirstOverlay = 6, kLastOrientation = 8;

struct Advice {
    const char* kind;
    int width;
};

Advice adviceFor(int orientation) {
    const DesignSize& size = garrDesignSizes[SIZE_TEXTGRAPH];
    if (orientation == 0 || orientation == 1) return {"Half Page Image", size.iHalfWidth};
    if (orientation == 4 || orientation == 5) return {"Small Image", size.iHalfWidth};
    return {"Full Page Image", size.iFullWidth};
}

void fill_orientation_combo_TEXTGRAPH(ui::ComboBox& list) {
    modMain::gPageOrientation_PopulateCombo(list, kLastOrientation);
}

void fill_colour_combo_TEXTGRAPH(ui::ComboBox& list) {
    list.clear();
    for (const NamedColour& colour : garrColours) list.add(colour.stName);
}

// The record holds the colour's code, not its row.
ui::ComboBox& colourField(PanelFrame& frame, const Field<std::string>& code) {
    auto* const list = new ui::ComboBox;
    fill_colour_combo_TEXTGRAPH(*list);
    frame.add("Overlay Colour", list);
    Binding& panel = frame.panel();
    panel.atRefresh([list, code] {
        const auto row = std::ranges::find(garrColours, code.value(), &NamedColour::stHtmlColour);
        list->setRow(row == garrColours.end() ? -1 : static_cast<int>(row - garrColours.begin()));
    });
    panel.on(list, &ui::ComboBox::changed, "cmb_colour_Click", [&panel, list, code] {
        if (list->row() >= 0) panel.choose(code, std::string(garrColours[list->row()].stHtmlColour));
    });
    return *list;
}

}  // namespace

void layOut(PagePanel<TEXTGRAPH>& panel) {
    const Field<TEXTGRAPHRecord>& page = panel.page;
    const Field<Integer> orientation = page[&TEXTGRAPHRecord::iOrientation];
    const auto advice = [orientation] { return adviceFor(orientation.value()); };
    const auto width = [advice] { return advice().width; };
    panel.frame("Page Text").richText("", page[&TEXTGRAPHRecord::stText]);

    pictureFields(panel.frame([width] { return pictureCaption(width()); }), "", page[&TEXTGRAPHRecord::recImage],
                  {.row = SIZE_TEXTGRAPH, .showsBoth = true, .recommendedWidth = width});

    PanelFrame& layout = panel.frame("Text and Graphic Orientation");
    orientationField(layout, fill_orientation_combo_TEXTGRAPH, orientation);
    layout.showWhile(colourField(layout.beside(), page[&TEXTGRAPHRecord::stOverlayColour]), [orientation] {
        return orientation.value() >= kFirstOverlay && orientation.value() <= kLastOrientation;
    });
    layout.note([advice] { return sizeAdvice(advice().kind, advice().width); });
}
