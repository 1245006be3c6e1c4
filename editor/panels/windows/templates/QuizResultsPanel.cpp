#include "catalogue/ChoiceLabels.h"
#include "common/windows/PageOrientations.h"
#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/FileFields.h"
#include "editor/panels/windows/fields/OrientationField.h"

namespace {

using Page = QUIZRESULTSRecord;

void fill_orientation_combo_ASSESS(ui::ComboBox& list) {
    modMain::gPageOrientation_PopulateCombo(list, 3);
}

void fillLockModes(ui::ComboBox& list) {
    list.clear();
    list.add(kLockModes[NO_LOCK], NO_LOCK);
    list.add(kLockBack, LOCK_BACK);
}

}  // namespace

void layOut(PagePanel<QUIZRESULTS>& panel) {
    const Field<Page>& page = panel.page;
    const Field<Integer> orientation = page[&Page::iOrientation];
    const auto width = [orientation] {
        const DesignSize& size = garrDesignSizes[SIZE_TEXTGRAPH];
        return orientation.value() == 2 || orientation.value() == 3 ? size.iFullWidth : size.iHalfWidth;
    };

    PanelFrame& result = panel.frame("Result");
    const auto* const tabs = new FieldTabs(result, {"All Correct", "Partial Correct", "All Wrong (Optional)"});
    result.richText(
        tabs->caption({"Page Text (All Correct)", "Page Text (Partial Correct)", "Page Text (All Wrong)"}),
        tabs->field<std::string>({page[&Page::stTextFull], page[&Page::stTextPartial], page[&Page::stTextZero]}));
    pictureFields(
        result, "Image",
        tabs->field<PageImage>({page[&Page::recImageFull], page[&Page::recImagePartial], page[&Page::recImageZero]}),
        {.row = SIZE_QUIZRESULTS, .showsBoth = true, .recommendedWidth = width});

    PanelFrame& layout = panel.frame([width] { return pictureCaption(width()); });
    orientationField(layout, fill_orientation_combo_ASSESS, orientation);
    layout.note([width] { return sizeAdvice("Text and Graphic Orientation", width()); });

    panel.frame("Navigation").choice("", fillLockModes, page[&Page::iLockMode]);
}
