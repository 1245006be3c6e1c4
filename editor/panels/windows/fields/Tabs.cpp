#include "editor/panels/windows/fields/Tabs.h"

#include <QApplication>
#include <QContextMenuEvent>
#include <QToolButton>
#include <array>
#include <optional>

#include "editor/windows/Keyboard.h"
#include "platform/ui/Icons.h"
#include "platform/ui/Style.h"

namespace {

struct MenuRow {
    const char* caption;
    std::optional<ItemCommand> command;  // a separator shows with the entry below it; never without a command
};
constexpr std::array<MenuRow, 11> kMenu{{{"Add Item", ItemCommand::Add},
                                         {"Insert Item", ItemCommand::Insert},
                                         {"Delete Item", ItemCommand::Delete},
                                         {"-", ItemCommand::Cut},
                                         {"Cut Item", ItemCommand::Cut},
                                         {"Copy Item", ItemCommand::Copy},
                                         {"Paste Item", ItemCommand::Paste},
                                         {"-", {}},
                                         {"Tips && Hints", {}},
                                         {"-", ItemCommand::CorrectAnswer},
                                         {"Correct Answer", ItemCommand::CorrectAnswer}}};
constexpr int kTickSize = 12, kTabMargins = 14;

// So that twelve items find room beside their caption.
class NarrowTabs : public ui::Style {
  public:
    NarrowTabs() : Style(innermostStyle()) {}
    int pixelMetric(PixelMetric metric, const QStyleOption* option, const QWidget* widget) const override {
        return metric == PM_TabBarTabHSpace ? kTabMargins : Style::pixelMetric(metric, option, widget);
    }

  private:
    // A style that asks another proxy, like that of some desktops, would draw the numbers with the usual margins.
    static QString innermostStyle() {
        const QStyle* style = QApplication::style();
        while (const auto* proxy = qobject_cast<const QProxyStyle*>(style)) style = proxy->baseStyle();
        return style->name();
    }
};

}  // namespace

FrameTabs::FrameTabs(PanelFrame& frame) : frame_(frame) {
    frame.addToHeading(this, 1);
    connect(this, &TabStrip::clicked, &frame, [&frame] { Keyboard::enter(frame); });
}

FieldTabs::FieldTabs(PanelFrame& frame, const std::vector<std::string>& captions, Start start) : FrameTabs(frame) {
    for (const std::string& caption : captions) add(caption);
    select(1);
    Binding& panel = frame.panel();
    if (start == AtFirst) panel.atDisplay([this] { select(1); });
    panel.on(this, &TabStrip::changed, "TS1_Click", [&panel] { panel.refresh(); });
}

Caption FieldTabs::caption(std::vector<std::string> captions) const {
    return [this, captions = std::move(captions)] { return captions[selected() - 1]; };
}

ItemStrip::ItemStrip(PanelFrame& frame, Source source, std::string prefix)
    : FrameTabs(frame), panel_(frame.panel()), source_(std::move(source)), prefix_(std::move(prefix)) {
    auto* const narrow = new NarrowTabs;
    narrow->setParent(this);
    setStyle(narrow);
    setIconSize({kTickSize, kTickSize});
    for (const MenuRow& row : kMenu) mnuPop2.add(row.caption);
    auto* const commands = new QToolButton;
    commands->setText("Items    ");  // and room for the arrow
    commands->setPopupMode(QToolButton::InstantPopup);
    commands->setMenu(&mnuPop2);
    frame.addToHeading(commands, 0);

    panel_.atDisplay([this] { buildTabs(); });
    panel_.on(this, &TabStrip::changed, "TS3_Click", [this] { panel_.refresh(); });
    panel_.on(&mnuPop2, &QMenu::aboutToShow, "EnableItemMenu", [this] { EnableItemMenu(); });
    panel_.on(&mnuPop2, &ui::Menu::itemClick, "mnuPop2P_Click", [this](int index) { mnuPop2P_Click(index); });
}

Caption ItemStrip::numbered(std::string before, std::string after) const {
    return [=, this] { return before + (selected() > 0 ? std::to_string(selected()) : "") + after; };
}

void ItemStrip::contextMenuEvent(QContextMenuEvent* event) {
    // The commands are for the item under the pointer.
    const int pointed = event->reason() == QContextMenuEvent::Mouse ? tabAt(event->pos()) + 1 : 0;
    if (pointed > 0) select(pointed);
    mnuPop2.popup(event->globalPos());
}

void ItemStrip::buildTabs() {
    static const QIcon tick = ui::icon("tick");
    clear();
    const std::unique_ptr<ItemList> list = source_();
    for (int place = 1; list && place <= list->count(); ++place) {
        add(prefix_ + std::to_string(place), list->isCorrect(place) ? tick : QIcon());
        if (!list->isCorrect(place)) continue;
        setTabToolTip(place - 1, "Correct Answer");
        setAccessibleTabName(place - 1, tabText(place - 1) + ", Correct Answer");
    }
    if (count() > 0) select(1);
}

void ItemStrip::EnableItemMenu() {
    const std::unique_ptr<ItemList> list = source_();
    for (int index = 0; index < mnuPop2.count(); ++index) {
        const std::optional<ItemCommand> command = kMenu[index].command;
        mnuPop2.item(index)->setVisible(command && (!list || list->offers(*command)));
        mnuPop2.item(index)->setEnabled(command && list && list->allows(*command, selected()));
    }
}

void ItemStrip::mnuPop2P_Click(int index) {
    if (!kMenu[index].command) return;
    const ItemCommand command = *kMenu[index].command;
    const int place = selected();
    const std::unique_ptr<ItemList> list = source_();
    if (!list || !list->allows(command, place)) return;
    if (list->run(command, place)) panel_.markChanged();
    panel_.display();
    // What is typed next goes into the new item, not over the first.
    select(std::min(command == ItemCommand::Add ? count() : place + (command == ItemCommand::Insert), count()));
    Keyboard::enter(frame_);
}
