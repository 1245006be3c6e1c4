#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/QuestionFields.h"

void layOut(PagePanel<MCQ>& panel) {
    const Field<MCQRecord>& page = panel.page;
    panel.frame("Question Stem").richText("", page[&MCQRecord::stText], {.share = 3});

    PanelFrame& options = panel.frame("Options && Feedback");
    const ItemStrip& tabs = panel.itemTabs(options);
    options.text(tabs.numbered("Option "), panel.item(tabs)[&MCQItemRecord::stText]);
    options.richText(tabs.numbered("Feedback "), panel.item(tabs)[&MCQItemRecord::stFeedback]);

    panel.frame("Final incorrect feedback").richText("", page[&MCQRecord::stFinalFeedback]);
    // As many attempts at most as there are options.
    const auto attempts = [&tabs](ui::ComboBox& list) {
        list.clear();
        for (int row = 0; row < tabs.count(); ++row) list.add(std::to_string(row + 1), row);
    };
    panel.frameBeside("Number of Attempts", Panel::Narrow).choice("", attempts, page[&MCQRecord::iMaxAttempts]);

    questionPicture(panel, page[&MCQRecord::Image]);
    configurationFrame(panel, page);
}
