#include "common/windows/FullSizeEditor.h"
#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/QuestionFields.h"

void layOut(PagePanel<FILLGAP>& panel) {
    const Field<FILLGAPRecord>& page = panel.page;
    panel.frame("Introduction").richText("", page[&FILLGAPRecord::stText]);

    PanelFrame& content = panel.frame("Content");
    fernBox& passage = content.richText("", page[&FILLGAPRecord::stGapText], {.share = 4, .missingWords = true});
    content.button("Missing Word", "cmd_gaps_Click", [&passage] { doMissingWords(passage); });
    content.beside().options({"Drag and Drop Answers", "Dropdown menu answers"}, page[&FILLGAPRecord::iInputType]);

    feedbackFrame(panel, page, FieldTabs::AtFirst);
    configurationFrame(panel, page);
}
