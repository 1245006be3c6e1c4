#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/QuestionFields.h"

void layOut(PagePanel<SELECTLIST>& panel) {
    const Field<SELECTLISTRecord>& page = panel.page;
    panel.frame("Question Stem").richText("", page[&SELECTLISTRecord::stText]);

    PanelFrame& options = panel.frame("Options");
    const ItemStrip& tabs = panel.itemTabs(options);
    options.text(tabs.numbered("Option: "), panel.item(tabs)[&SELECTLISTItemRecord::stText]);

    feedbackFrame(panel, page, FieldTabs::AtFirst);
    questionPicture(panel, page[&SELECTLISTRecord::Image]);
    configurationFrame(panel, page, "Question/assessment page configurations");
}
