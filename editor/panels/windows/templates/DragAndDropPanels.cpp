#include "catalogue/PageStyles.h"
#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/FileFields.h"
#include "editor/panels/windows/fields/QuestionFields.h"

namespace {

const PanelFrame::Filler fill_pagestyle_DRAG = rowsOf(garrBoards, &Board::stCaption);

void fill_cols_DRAG(ui::ComboBox& list, int columns) {
    list.clear();
    for (int column = 1; column <= columns; ++column) list.add("Column " + std::to_string(column), column);
}

void columnsFrame(PagePanel<DRAGDROP>& panel) {
    PanelFrame& frame = panel.frame("Column Headings");
    const auto* const tabs = new ItemStrip(
        frame, [&panel] { return columnsOf(panel.open().project, panel.open().selected); }, "Column ");
    const Field<DRAGDROPColumnRecord> column([&panel, tabs]() -> DRAGDROPColumnRecord* {
        DRAGDROPRecord* const page = panel.page.find();
        return page && page->arrColumns.has(tabs->selected() - 1) ? &page->arrColumns[tabs->selected() - 1] : nullptr;
    });
    frame.text(tabs->numbered("Column ", " Heading"), column[&DRAGDROPColumnRecord::stName]);
    frame.beside().choice("Theme", fill_pagestyle_DRAG, panel.page[&DRAGDROPRecord::iPageStyle]);
}

void dragItemsFrame(PagePanel<DRAGDROP>& panel) {
    PanelFrame& frame = panel.frame("Drag Items");
    const ItemStrip& tabs = panel.itemTabs(frame);
    const Field<DRAGDROPItemRecord> item = panel.item(tabs);
    const auto columns = panel.page[&DRAGDROPRecord::arrColumns];
    frame.text(tabs.numbered("Drag item: "), item[&DRAGDROPItemRecord::stText]);
    frame.beside().choice(
        "Correct Column", [columns](ui::ComboBox& list) { fill_cols_DRAG(list, columns.value().count()); },
        item[&DRAGDROPItemRecord::iColumn]);
    pictureFields(frame, "Image", item[&DRAGDROPItemRecord::Image], {.row = SIZE_DRAGDROP, .hasEffect = false});
    frame.note("(Any image will automatically resize to an image 170px wide in the published output)");
}

}  // namespace

void layOut(PagePanel<DRAGDROP>& panel) {
    panel.frame("Question Stem").richText("", panel.page[&DRAGDROPRecord::stText]);
    columnsFrame(panel);
    dragItemsFrame(panel);
    feedbackFrame(panel, panel.page, FieldTabs::WhereItWas);
    configurationFrame(panel, panel.page);
}

void layOut(PagePanel<SINGLECOL>& panel) {
    panel.frame("Question Stem").richText("", panel.page[&SINGLECOLRecord::stText]);

    PanelFrame& dragged = panel.frame("Drag items");
    const ItemStrip& tabs = panel.itemTabs(dragged);
    dragged.text(tabs.numbered("Drag item: "), panel.item(tabs)[&SINGLECOLItemRecord::stText]);
    dragged.text("Match Item (if required)", panel.item(tabs)[&SINGLECOLItemRecord::stTarget]);

    feedbackFrame(panel, panel.page, FieldTabs::WhereItWas, "Additional Incorrect Feedback(if two attempts required)");
    configurationFrame(panel, panel.page);
}
