#include <span>

#include "catalogue/PageStyles.h"
#include "common/Reporter.h"
#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/FileFields.h"
#include "media/hotspots/windows/HotSpotEditor.h"
#include "platform/ui/Text.h"

namespace {

constexpr int kOverlayStyle = 2;

const PanelFrame::Filler fill_pagestyle_HOTTEXT = rowsOf(garrHotTextStyles, &DisplayStyle::stName);
const PanelFrame::Filler fill_pagestyle_CLICKGRAPH = rowsOf(garrClickGraphicStyles, &DisplayStyle::stName);

void displayTypeFrame(Panel& panel, const PanelFrame::Filler& fill, std::span<const DisplayStyle> styles,
                      const Field<Integer>& style) {
    PanelFrame& frame = panel.frame("Display Type");
    const ui::ComboBox& list = frame.choice("", fill, style);
    frame.beside().note(
        [&list, styles] { return std::string(list.row() < 0 ? "" : styles[list.row()].stDescription); });
}

void areaField(PanelFrame& frame, const Caption& caption, const Field<std::string>& area,
               const Field<std::string>& picture) {
    Binding& panel = frame.panel();
    auto* const shown = new QLineEdit;
    shown->setReadOnly(true);
    shown->setPlaceholderText("<None Set>");
    frame.add(caption, shown);
    QPushButton& set = frame.beside().button("Set", "Hotspot selection", [&panel, area, picture] {
        std::string drawn = area.value();
        const std::string path = imgFileCheck(picture.value(), kPictureFiles, panel.open().ProjectFolder);
        if (path.empty()) return modVorl::ShowWarning("Please select a picture first: the hot spot is drawn on it.");
        if (editHotSpot(drawn, path)) panel.choose(area, drawn);
    });
    QPushButton& reset =
        frame.beside().button("Reset", "cmdHotClear_Click", [&panel, area] { panel.choose(area, ""); });
    panel.atRefresh([shown, area, &set, &reset] {
        shown->setText(ui::toQt(area.value()));
        shown->setCursorPosition(0);
        for (QWidget* part : std::initializer_list<QWidget*>{shown, &set, &reset}) part->setEnabled(area.find());
    });
}

}  // namespace

void layOut(PagePanel<HOTTEXT>& panel) {
    panel.frame("Initial Text").richText("", panel.page[&HOTTEXTRecord::stText]);

    PanelFrame& details = panel.frame("Hot Details");
    const ItemStrip& tabs = panel.itemTabs(details);
    details.text(tabs.numbered("Hot Text: "), panel.item(tabs)[&HOTTEXTItemRecord::stTitle]);
    details.richText(tabs.numbered("Display Text: "), panel.item(tabs)[&HOTTEXTItemRecord::stText], {.share = 4});

    displayTypeFrame(panel, fill_pagestyle_HOTTEXT, garrHotTextStyles, panel.page[&HOTTEXTRecord::iPageStyle]);
}

void layOut(PagePanel<CLICKGRAPH>& panel) {
    const Field<CLICKGRAPHRecord>& page = panel.page;
    const Field<Integer> style = page[&CLICKGRAPHRecord::iPageStyle];
    panel.frame("Initial Text").richText("", page[&CLICKGRAPHRecord::stText]);

    const auto width = [style] {
        const DesignSize& size = garrDesignSizes[SIZE_CLICKGRAPH];
        return style.value() == kOverlayStyle ? size.iFullWidth : size.iHalfWidth;
    };
    PanelFrame& picture = panel.frame([width] { return pictureCaption(width()); });
    pictureFields(picture, "", page[&CLICKGRAPHRecord::recImage],
                  {.row = SIZE_CLICKGRAPH, .hasEffect = false, .showsBoth = true, .recommendedWidth = width});

    PanelFrame& details = panel.frame("Hot Details");
    const ItemStrip& tabs = panel.itemTabs(details);
    const Field<CLICKGRAPHItemRecord> spot = panel.item(tabs);
    areaField(details, tabs.numbered("Hot Spot: "), spot[&CLICKGRAPHItemRecord::stArea],
              page[&CLICKGRAPHRecord::recImage][&PageImage::stFile]);
    details.richText(tabs.numbered("Display Text: "), spot[&CLICKGRAPHItemRecord::stText], {.share = 3});
    details.text("Text Alternative for Hot Spot (used by screen readers)", spot[&CLICKGRAPHItemRecord::stAlt]);

    displayTypeFrame(panel, fill_pagestyle_CLICKGRAPH, garrClickGraphicStyles, style);
}
