// What the user does with the items of a page (answers, hot texts, hot spots, drag items) and with the columns of a
// drag-and-drop page. An item's place counts from 1, in display order.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "catalogue/PageTemplates.h"
#include "document/Project.h"
#include "document/pages/PageItems.h"

enum class ItemCommand { Add, Insert, Delete, Cut, Copy, Paste, CorrectAnswer };

// The items of one page, for as long as the project's structure stays.
class ItemList {
  public:
    virtual ~ItemList() = default;

    virtual int count() const = 0;
    virtual bool isCorrect(int /*place*/) const { return false; }
    // Whether this kind of list has the command at all, and whether it can run now.
    virtual bool offers(ItemCommand command) const = 0;
    bool allows(ItemCommand command, int place) const;
    // True when the page is another one afterwards. What is not allowed does nothing.
    bool run(ItemCommand command, int place);

  protected:
    virtual int fewest() const = 0;
    virtual int most() const = 0;
    virtual bool canPaste() const { return false; }
    virtual void perform(ItemCommand command, int place) = 0;
};

// Jukebox and timeline have no highest number of items, and lists of their own for them.
constexpr bool hasItemList(TemplateCode code) {
    return std::ranges::any_of(
        garrPageTemplates, [code](const PageTemplate& row) { return row.iTemplateType == code && row.iMaxItems > 0; });
}

// Both are null for an entry without such a list. The clipboard keeps one item of each template.
std::unique_ptr<ItemList> itemsOf(Project& project, int entry, Project& clipboard);
std::unique_ptr<ItemList> columnsOf(Project& project, int entry);

namespace items {

// The owner's own records, in display order.
template <class Item>
std::vector<Item*> inOrder(Records<Item>& all, int owner) {
    std::vector<Item*> owned;
    for (Item& item : all) {
        if (item.iOwner == owner) owned.push_back(&item);
    }
    std::ranges::stable_sort(owned, {}, [](const Item* item) { return orderOf(*item); });
    return owned;
}

// The item at a place, null without one. In a sound project the place is its number; where numbers have gaps, every
// item can still be reached.
template <class Item>
Item* at(Records<Item>& all, int owner, int place) {
    const std::vector<Item*> owned = inOrder(all, owner);
    return place >= 1 && place <= std::ssize(owned) ? owned[place - 1] : nullptr;
}

}  // namespace items
