#include "editor/panels/PageFiles.h"
#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/ListField.h"
#include "media/items/windows/EventDialog.h"
#include "platform/Questions.h"

using namespace modPage_TIMELINE;

namespace {

// The commands of the event list, on its rows.
class Events {
  public:
    explicit Events(PagePanel<TIMELINE>& panel) : panel_(panel), all_(panel.open().project.arrTIMELINEItems) {}

    ListField::Rows rows() const {
        ListField::Rows cells;
        for (const EventRow& row : listed()) cells.push_back({row.position, row.title, row.media});
        return cells;
    }
    std::optional<int> add() const {
        const std::optional<TIMELINEItemRecord> event = newTimelineEvent(mediaPlace(panel_.open()));
        if (!event) return std::nullopt;
        DoSingleAddSUB_TIMELINE(panel_.owner(), *event, all_);
        return 0;
    }
    std::optional<int> edit(int row) const {
        return editTimelineEvent(all_[at(row)], mediaPlace(panel_.open())) ? std::optional(0) : std::nullopt;
    }
    int remove(int row) const {
        DoSingleDeleteSUB_TIMELINE(at(row), all_);
        return 0;
    }
    // The two change places in the list of records too, which decides between events of the same position.
    int move(int row, int to) const {
        TIMELINEItemRecord &event = all_[at(row)], &other = all_[at(to)];
        std::swap(event, other);
        std::swap(event.dblPosition, other.dblPosition);
        return to;
    }

  private:
    std::vector<EventRow> listed() const { return ListOutSubs_TIMELINE(panel_.owner(), all_); }
    int at(int row) const { return listed().at(row - 1).event; }

    PagePanel<TIMELINE>& panel_;
    Records<TIMELINEItemRecord>& all_;
};

}  // namespace

void layOut(PagePanel<TIMELINE>& panel) {
    panel.frame("Introduction").richText("", panel.page[&TIMELINERecord::stText]);

    const Events events(panel);
    auto* const list =
        new ListField(panel.frame("Events"), {"Position", "Title", "Media"}, 1, [=] { return events.rows(); });
    const auto isRow = [](int row) { return row > 0; };
    list->command(
        "Add", [&panel](int) { return panel.owner() > 0; }, [=](int) { return events.add(); });
    list->askForRowWith([](const std::string&) { questions::tell("Please make a selection"); });
    list->setDefault(list->command("Edit", isRow, [=](int row) { return events.edit(row); }));
    list->command("Delete", isRow, [=](int row) { return events.remove(row); });
    list->command(
        "Up", [](int row) { return row > 1; }, [=](int row) { return events.move(row, row - 1); });
    list->command(
        "Dwn", [list](int row) { return row > 0 && row < list->count(); },
        [=](int row) { return events.move(row, row + 1); });

    panel.frame("Timeline Type").options({"Linear", "Ordered"}, panel.page[&TIMELINERecord::iOption]);
}
