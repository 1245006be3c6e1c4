// The items of one page. An item is found by its owner and its order number; its place in the list means nothing.
#pragma once

#include <algorithm>

#include "platform/Numbers.h"
#include "platform/Records.h"

namespace items {

// The order number, from 1, whatever the item's record calls it.
template <class Item>
auto& orderOf(Item& item) {
    if constexpr (requires { item.iItemNo; }) {
        return item.iItemNo;
    } else {
        return item.iOrder;
    }
}

// In display order; items of the same number keep their places.
template <class Item>
Records<Item> of(const Records<Item>& all, int owner) {
    Records<Item> owned;
    for (const Item& item : all) {
        if (item.iOwner == owner) owned.append(item);
    }
    std::ranges::stable_sort(owned, {}, [](const Item& item) { return orderOf(item); });
    return owned;
}

template <class Item>
int count(const Records<Item>& all, int owner) {
    return static_cast<int>(std::ranges::count(all, owner, &Item::iOwner));
}

// Null without one.
template <class List>
auto* find(List& all, int owner, int order) {
    const auto found =
        std::ranges::find_if(all, [&](const auto& item) { return item.iOwner == owner && orderOf(item) == order; });
    return found == all.end() ? nullptr : &*found;
}

// The owner's items from that number on make room.
template <class Item>
void insert(Records<Item>& all, Item item, int owner, int order) {
    item.iOwner = number::toInteger(owner);
    orderOf(item) = number::toInteger(order);
    for (Item& other : all) {
        if (other.iOwner == owner && orderOf(other) >= order) ++orderOf(other);
    }
    all.append(std::move(item));
}

// Removes the item at a position of the list, and closes the gap in the numbers of its owner's other items.
template <class Item>
void removeAt(Records<Item>& all, int position) {
    if (all.empty()) return;
    const int owner = all[position].iOwner, order = orderOf(all[position]);
    all.remove(position);
    for (Item& item : all) {
        if (item.iOwner == owner && orderOf(item) > order) --orderOf(item);
    }
}

// The same by its number; nothing without such an item.
template <class Item>
void remove(Records<Item>& all, int owner, int order) {
    if (const Item* const item = find(all, owner, order)) removeAt(all, static_cast<int>(item - &all[1]) + 1);
}

}  // namespace items
