#include "editor/panels/ItemCommands.h"

#include "document/PageIndex.h"
#include "document/PageLists.h"

using enum ItemCommand;

namespace {

template <TemplateCode code>
class PageItems : public ItemList {
  public:
    PageItems(Project& project, int owner, Project& clipboard)
        : page_((project.*Lists::pages)[owner]),
          all_(project.*Lists::items),
          copied_(clipboard.*Lists::items),
          owner_(owner) {}

    int count() const override { return items::count(all_, owner_); }
    bool offers(ItemCommand command) const override { return command != CorrectAnswer || kHasAnswers; }
    bool isCorrect(int place) const override {
        if constexpr (kHasAnswers) return items::at(all_, owner_, place)->bCorrect != kFalse;
        return false;
    }

  private:
    using Lists = PageLists<code>;
    using Item = RecordIn<Lists::items>;
    static constexpr bool kHasAnswers = requires(Item item) { item.bCorrect; };

    int fewest() const override { return 2; }
    int most() const override { return templateOf(code)->iMaxItems; }
    bool canPaste() const override { return !copied_.empty(); }

    void perform(ItemCommand command, int place) override {
        if (command == Copy || command == Cut) copied_ = {*items::at(all_, owner_, place)};
        if (command == Copy) return;
        closeGaps();
        if (command == Add) items::insert(all_, Item(), owner_, count() + 1);
        if (command == Insert) items::insert(all_, Item(), owner_, place + 1);
        if (command == Delete || command == Cut) remove(place);
        if (command == Paste) paste(place);
        if (command == CorrectAnswer) markCorrect(place);
    }

    // Those of a damaged project: a number above the limit would keep the file from opening.
    void closeGaps() {
        Integer order = 0;
        for (Item* item : items::inOrder(all_, owner_)) items::orderOf(*item) = ++order;
    }

    void remove(int place) {
        items::remove(all_, owner_, place);
        if constexpr (code == MCQ) {
            if (page_.iMaxAttempts >= count()) page_.iMaxAttempts = 0;
        }
    }

    void paste(int place) {
        Item item = copied_[1];
        if constexpr (code == DRAGDROP) {
            if (!page_.arrColumns.has(item.iColumn - 1)) item.iColumn = 1;
        }
        if constexpr (code == MCQ) {
            const auto isRight = [](const Item* answer) { return answer->bCorrect != kFalse; };
            if (std::ranges::any_of(items::inOrder(all_, owner_), isRight)) item.bCorrect = kFalse;
        }
        items::insert(all_, std::move(item), owner_, place);
    }

    // A multiple choice has one right answer, a list any number.
    void markCorrect([[maybe_unused]] int place) {
        if constexpr (code == MCQ) {
            for (Item* answer : items::inOrder(all_, owner_)) answer->bCorrect = flag(answer->iOrder == place);
        } else if constexpr (kHasAnswers) {
            items::at(all_, owner_, place)->bCorrect = flag(!isCorrect(place));
        }
    }

    typename Lists::Page& page_;
    Records<Item>& all_;
    Records<Item>& copied_;
    int owner_;
};

// Each drag item stays under its heading; those of a column that goes come into the first.
class Columns : public ItemList {
  public:
    Columns(Project& project, int owner)
        : columns_(project.arrDRAGDROP[owner].arrColumns), dragged_(items::inOrder(project.arrDRAGDROPItems, owner)) {}

    int count() const override { return columns_.count(); }
    bool offers(ItemCommand command) const override { return command == Add || command == Insert || command == Delete; }

  private:
    int fewest() const override { return 1; }
    int most() const override { return 6; }

    void perform(ItemCommand command, int place) override {
        command == Delete ? remove(place) : insertBehind(command == Add ? count() : place);
        Integer number = 0;
        for (DRAGDROPColumnRecord& column : columns_) column.iColumnNo = ++number;
    }

    void insertBehind(int place) {
        for (DRAGDROPItemRecord* item : dragged_) {
            if (item->iColumn > place && item->iColumn <= count()) ++item->iColumn;
        }
        columns_.insert(place, {.lBgShade = DRAGDROPRecord::kBlue, .lColShade = DRAGDROPRecord::kBlue});
    }

    void remove(int place) {
        for (DRAGDROPItemRecord* item : dragged_) {
            if (item->iColumn >= place) item->iColumn = item->iColumn == place ? 1 : item->iColumn - 1;
        }
        columns_.remove(place - 1);
    }

    Records<DRAGDROPColumnRecord, 0>& columns_;
    std::vector<DRAGDROPItemRecord*> dragged_;
};

}  // namespace

bool ItemList::allows(ItemCommand command, int place) const {
    const bool hasPlace = place >= 1 && place <= count();
    if (!offers(command) || (command != Add && !hasPlace)) return false;
    if (command == Delete || command == Cut) return count() > fewest();
    if (command == Add || command == Insert) return count() < most();
    return command != Paste || (count() < most() && canPaste());
}

bool ItemList::run(ItemCommand command, int place) {
    if (!allows(command, place)) return false;
    perform(command, place);
    return command != Copy;
}

std::unique_ptr<ItemList> itemsOf(Project& project, int entry, Project& clipboard) {
    const int code = project.arrPageIndex[entry].TemplateType, owner = findInMain(project, entry);
    std::unique_ptr<ItemList> list;
    forEachTemplate([&](auto lists) {
        if constexpr (hasItemList(lists.code)) {
            if (lists.code == code && owner > 0) {
                list = std::make_unique<PageItems<lists.code>>(project, owner, clipboard);
            }
        }
    });
    return list;
}

std::unique_ptr<ItemList> columnsOf(Project& project, int entry) {
    const int owner = findInMain(project, entry);
    if (project.arrPageIndex[entry].TemplateType != DRAGDROP || owner < 1) return nullptr;
    return std::make_unique<Columns>(project, owner);
}
