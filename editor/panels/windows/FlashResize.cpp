#include "editor/panels/windows/FlashResize.h"

#include <algorithm>

#include "common/Captions.h"
#include "common/Reporter.h"
#include "editor/panels/windows/fields/LinkLabel.h"
#include "platform/Questions.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"
#include "platform/ui/DialogFoot.h"

cvFlashResize::cvFlashResize(const std::string& file, int banner, const Dimensions& movie, FlashSize present)
    : ChoiceDialog("cvFlashResize", "Flash File Dimensions: " + file), sizes_(banner, {movie.width, movie.height}) {
    auto* const Label1 = new ui::Label(
        modVorl::EscapeAmpersands(file + ": w" + std::to_string(movie.width) + "x h" + std::to_string(movie.height)));
    ui::setTextColour(Label1, ui::numberOf(LinkLabel::colourOn(palette(), movie.isTooWide)));
    addList("Snap", sizes_.snap(), present);
    addList("Shrink", sizes_.shrink(), present);
    addList("Enlarge", sizes_.enlarge(), present);
    column->addWidget(Label1);
    column->addWidget(&SSTab1, 1);
    addButtons();
    ui::addStatusBar(*column);
    resize(7500 / ui::kTwipsPerPixel, 5805 / ui::kTwipsPerPixel);
}

void cvFlashResize::addList(const char* caption, const std::vector<FlashSizes::Row>& rows, FlashSize present) {
    auto* const list = new ui::ListView({"Change", "Width", "Height", "Notes"});
    list->showCheckBoxes();
    list->setAccessibleName(caption);
    SSTab1.addTab(list, caption);
    for (const auto& [change, size, notes] : rows) {
        const int row = list->add({change, std::to_string(size.width), std::to_string(size.height), notes});
        const bool isFirstOfItsSize = std::ranges::count(offers_, size, &Offer::size) == 0;
        offers_.push_back({list, row, size});
        if (size != present || size.width == 0 || !isFirstOfItsSize) continue;
        list->setChecked(row, true);
        SSTab1.setCurrentWidget(list);
    }
    on(list, &ui::ListView::rowChecked, "LV_ItemCheck", [this, list](int row) {
        for (const Offer& other : offers_) {
            if (other.list != list || other.row != row) other.list->setChecked(other.row, false);
        }
    });
}

bool cvFlashResize::SaveDetails() {
    const auto ticked = std::ranges::find_if(offers_, [](const Offer& at) { return at.list->isChecked(at.row); });
    if (ticked == offers_.end() || ticked->size.width == 0) {
        modVorl::ShowWarning("No Size selected.");
        return false;
    }
    chosen_ = ticked->size;
    const FlashSizes::Fit fit = sizes_.fitOf(chosen_.width);
    if (fit == FlashSizes::Fit::Good) return true;
    const std::string size = fit == FlashSizes::Fit::TooBig ? "will be too big for the display page."
                                                            : "is smaller than half the width of the display page.";
    return questions::confirm("This will cause the Flash item to be displayed at a size that " + size +
                                  "\n\nAre you sure you want to use these dimensions?",
                              "Confirm New Size");
}
