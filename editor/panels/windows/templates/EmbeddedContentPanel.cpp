#include <QClipboard>
#include <QGuiApplication>
#include <memory>

#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/TextsAroundFrame.h"
#include "platform/Text.h"
#include "platform/ui/Text.h"

namespace {

// A code is replaced more often than it is edited: the first click selects all of it, the next ones place the caret.
void selectAtFirstClick(Panel& panel, ui::TextArea& box) {
    const auto clicked = std::make_shared<bool>(false);
    panel.on(ui::events(&box), &ui::WidgetEvents::click, "txtYoutube_Click", [&box, clicked] {
        if (!std::exchange(*clicked, true)) box.selectAll();
    });
    panel.on(ui::events(&box), &ui::WidgetEvents::lostFocus, "txtYoutube_LostFocus", [clicked] { *clicked = false; });
}

}  // namespace

void layOut(PagePanel<YOUTUBE>& panel) {
    const Field<std::string> code = panel.page[&YOUTUBERecord::stEmbedCode];
    PanelFrame& stream = panel.frame("Insert a video stream");
    ui::TextArea& txtYoutube = stream.lines("", code);
    selectAtFirstClick(panel, txtYoutube);
    stream.button("Paste", "cmd_picFrame_Paste_Click", [&panel, &txtYoutube, code] {
        const std::string pasted =
            text::trim(ui::fromQt(ui::admitted(QGuiApplication::clipboard()->text(), &txtYoutube)));
        if (!pasted.empty()) panel.choose(code, pasted);
    });
    stream.beside().button("Reset", "cmd_picFrame_reset_Click", [&panel, code] { panel.choose(code, ""); });
    textsAroundFrame(panel, panel.page);
}
