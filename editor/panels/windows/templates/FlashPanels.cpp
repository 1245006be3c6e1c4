#include <limits>

#include "catalogue/ChoiceLabels.h"
#include "editor/panels/windows/FlashResize.h"
#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/TextsAroundFrame.h"
#include "editor/panels/windows/fields/FileFields.h"
#include "media/windows/MediaControls.h"

namespace {

using Page = FLASH_TEXTRecord;

constexpr int kNumberWidth = 9;  // characters

// What is no number, or below 0, is 0. One that is too large is not stored, and goes when the user leaves the box.
ui::TextBox& sizeField(PanelFrame& frame, const char* caption, const Field<Integer>& size) {
    Binding& panel = frame.panel();
    auto* const box = new ui::TextBox;
    box->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Fixed);
    box->setFixedWidth(kNumberWidth * box->fontMetrics().averageCharWidth());
    frame.add(caption, box);
    panel.atOtherRecord(size, [box] { box->forgetEdits(); });
    panel.atRefresh([box, size] { box->setText(std::to_string(size.value())); });
    holdNumber(*box);
    panel.on(box, &ui::TextBox::changed, "Text2_Change", [&panel, box, size] {
        const double typed = std::max(number::rounded(number::parse(box->text()).value_or(0)), 0.0);
        if (typed <= std::numeric_limits<Integer>::max()) panel.store(size, number::toInteger(typed));
    });
    panel.on(ui::events(box), &ui::WidgetEvents::lostFocus, "Text2_LostFocus", [&panel] { panel.refresh(); });
    return *box;
}

void imgDimensionsResizeFlash(PagePanel<FLASH_TEXT>& panel, const std::string& path) {
    Page page = panel.page.value();
    const std::optional<int> banner = bannerWidth(panel.open().ProjectFolder);
    if (!banner) return;
    cvFlashResize form(page.stFlashFile, *banner, flashDimensions(path, *banner),
                       {page.iFlashWidth, page.iFlashHeight});
    if (!modVorl::DisplayModal(form)) return;
    page.bManualSize = kTrue;
    page.iFlashWidth = number::toInteger(form.chosen().width);
    page.iFlashHeight = number::toInteger(form.chosen().height);
    panel.choose(panel.page, page);
}

}  // namespace

void layOut(PagePanel<FLASH_TEXT>& panel) {
    const Field<Page>& page = panel.page;
    PanelFrame& movie = panel.frame("Select a Flash File");
    auto* const file = new FileField(movie, "", page[&Page::stFlashFile], kFlashFiles);
    const auto measure = [&panel, file]() -> std::optional<Dimensions> {
        const std::optional<int> banner = bannerWidth(panel.open().ProjectFolder);
        return banner ? std::optional(flashDimensions(file->path(), *banner)) : std::nullopt;
    };
    file->showDimensions(measure, [&panel, file] { imgDimensionsResizeFlash(panel, file->path()); });

    movie.choice("Vertical Alignment", rowsOf(kVerticalAlignments), page[&Page::iVAlign]);
    movie.beside().choice("Horizontal Alignment", rowsOf(kHorizontalAlignments), page[&Page::iAlign]);
    const Field<Integer> manual = page[&Page::bManualSize];
    movie.options({"Allow the system to automatically size flash to fit in design", "Manual resize"}, manual,
                  {kFalse, kTrue});
    const auto isManual = [manual] { return manual.value() != kFalse; };
    movie.showWhile(sizeField(movie, "Width", page[&Page::iFlashWidth]), isManual);
    movie.showWhile(sizeField(movie.beside(), "Height", page[&Page::iFlashHeight]), isManual);

    textsAroundFrame(panel, page);
}

void layOut(PagePanel<FLASH>& panel) {
    panel.audio = panel.page[&FLASHRecord::stText3];  // this record has no field of that name
    new FileField(panel.frame("Select a Flash File"), "", panel.page[&FLASHRecord::stFlashFile], kFlashFiles,
                  FileField::AnyPath);
    panel.frame("Text").lines("", panel.page[&FLASHRecord::stText]);
}
