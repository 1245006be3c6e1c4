#include "document/PageTypes.h"

#include <algorithm>
#include <array>

#include "catalogue/PageTemplates.h"
#include "document/PageLists.h"
#include "document/pages/PageItems.h"

namespace {

// The functions here walk the chain of lists that a template has.

// Keeps the records that `stays` accepts; the result tells where each one went, 0 for the removed.
template <class T, class Stays>
std::vector<int> keep(Records<T>& records, Stays stays) {
    std::vector<int> went(records.count() + 1, 0);
    int last = 0;
    for (int i = 1; i <= records.upperBound(); ++i) {
        if (!stays(i, records[i])) continue;
        went[i] = ++last;
        if (last != i) records[last] = std::move(records[i]);
    }
    records.remove(last + 1, records.upperBound());
    return went;
}

auto notAmong(const std::vector<int>& positions) {
    return [&](int i, const auto&) { return !std::binary_search(positions.begin(), positions.end(), i); };
}

// Owned records go where their owners went, and away with those that went away or never were.
template <auto list, auto... below>
void followOwners(Project& project, const std::vector<int>& owners) {
    const auto went = keep(project.*list, [&](int, auto& record) {
        const bool known = record.iOwner >= 1 && record.iOwner < static_cast<int>(owners.size());
        record.iOwner = known ? static_cast<Integer>(owners[record.iOwner]) : Integer(0);
        return record.iOwner != 0;
    });
    if constexpr (sizeof...(below) > 0) followOwners<below...>(project, went);
}

// `copies` tells which record of the target each source record was copied to, 0 for none.
template <auto list, auto... below>
void copyOwned(const Project& source, Project& target, const std::vector<int>& copies) {
    std::vector<int> copiedItems((source.*list).count() + 1, 0);
    for (int i = 1; i <= (source.*list).upperBound(); ++i) {
        const int owner = (source.*list)[i].iOwner;
        if (owner < 1 || owner >= static_cast<int>(copies.size()) || copies[owner] == 0) continue;
        auto copy = (source.*list)[i];
        copy.iOwner = number::toInteger(copies[owner]);
        copiedItems[i] = (target.*list).append(std::move(copy));
    }
    if constexpr (sizeof...(below) > 0) copyOwned<below...>(source, target, copiedItems);
}

template <auto list, auto... below, class File, class AnyProject, class PageOf>
void exchangeOwned(File& file, AnyProject& project, bool onlyWithOwners, PageOf pageOf) {
    const bool any = file.list(project.*list, [&](const auto& record) { return pageOf(record.iOwner); });
    if constexpr (sizeof...(below) > 0) {
        const auto pageOfOwner = [&](int owner) {
            return (project.*list).has(owner) ? pageOf((project.*list)[owner].iOwner) : -1;
        };
        if (any || !onlyWithOwners) exchangeOwned<below...>(file, project, onlyWithOwners, pageOfOwner);
    }
}

template <class Lists>
struct Row;

template <TemplateCode templateCode, Version firstVersion, auto pages, auto... owned>
struct Row<ListChain<templateCode, firstVersion, pages, owned...>> {
    static int find(const Project& project, int pageIndex) {
        int position = 0;
        for (const auto& page : project.*pages) {
            ++position;
            if (page.iPageIndex == pageIndex) return position;
        }
        return -1;
    }

    static void add(Project& project, int pageIndex) {
        RecordIn<pages> page{};
        page.iPageIndex = number::toInteger(pageIndex);
        const int owner = (project.*pages).append(std::move(page));
        if constexpr (sizeof...(owned) > 0) addItems(project, owner);
    }
    static void addItems(Project& project, int owner) {
        constexpr auto list = PageLists<templateCode>::items;
        const PageTemplate* row = templateOf(templateCode);
        for (int i = 1; row && i <= row->iDefaultItems; ++i) {
            RecordIn<list> item{};
            item.iOwner = number::toInteger(owner);
            items::orderOf(item) = static_cast<Integer>(i);
            (project.*list).append(std::move(item));
        }
    }

    static bool copy(const Project& source, int from, Project& target, int to) {
        const int position = find(source, from);
        if (position < 0) return false;
        auto page = (source.*pages)[position];
        page.iPageIndex = number::toInteger(to);
        std::vector<int> copies((source.*pages).count() + 1, 0);
        copies[position] = (target.*pages).append(std::move(page));
        if constexpr (sizeof...(owned) > 0) copyOwned<owned...>(source, target, copies);
        return true;
    }

    static void movePages(Project& project, const std::vector<int>& moved) {
        bool removed = false;
        for (auto& page : project.*pages) {
            if (page.iPageIndex < 0 || page.iPageIndex >= static_cast<int>(moved.size())) continue;
            page.iPageIndex = number::toInteger(moved[page.iPageIndex]);
            removed = removed || page.iPageIndex == PageType::kRemoved;
        }
        if (removed) keepPages(project, [](int, const auto& page) { return page.iPageIndex != PageType::kRemoved; });
    }
    template <class Stays>
    static void keepPages(Project& project, Stays stays) {
        const auto went = keep(project.*pages, stays);
        if constexpr (sizeof...(owned) > 0) followOwners<owned...>(project, went);
    }
    static bool removePages(Project& project, const std::vector<int>& positions) {
        const auto count = [&] { return ((project.*pages).count() + ... + (project.*owned).count()); };
        const int before = count();
        keepPages(project, notAmong(positions));
        return count() != before;
    }

    static std::vector<PageType::Link> pageLinks(const Project& project) {
        std::vector<PageType::Link> links;
        for (const auto& page : project.*pages) links.push_back({page.iPageIndex, 0});
        return links;
    }
    static std::vector<PageType::Link> itemLinks(const Project& project) {
        std::vector<PageType::Link> links;
        if constexpr (sizeof...(owned) > 0) {
            for (const auto& item : project.*PageLists<templateCode>::items)
                links.push_back({item.iOwner, items::orderOf(item)});
        }
        return links;
    }
    static void removeItems(Project& project, const std::vector<int>& positions) {
        if constexpr (sizeof...(owned) > 0) removeFrom<owned...>(project, positions);
    }
    template <auto items, auto... below>
    static void removeFrom(Project& project, const std::vector<int>& positions) {
        const auto went = keep(project.*items, notAmong(positions));
        if constexpr (sizeof...(below) > 0) followOwners<below...>(project, went);
    }

    template <class File, class AnyProject>
    static void exchange(File& file, AnyProject& project) {
        const bool any = file.list(project.*pages, [](const auto& page) { return page.iPageIndex; });
        if constexpr (sizeof...(owned) > 0) {
            const auto pageOf = [&](int owner) {
                return (project.*pages).has(owner) ? (project.*pages)[owner].iPageIndex : -1;
            };
            // The oldest blocks hold the count of items even when there is no page; the newer ones stop at the first 0.
            constexpr bool ends = firstVersion > Version::v5;
            if (any || !ends) exchangeOwned<owned...>(file, project, ends, pageOf);
        }
    }
    static void read(FieldReader& file, Project& project) { exchange(file, project); }
    static void write(FieldWriter& file, const Project& project) { exchange(file, project); }

    static constexpr PageType type{templateCode, firstVersion, find,        add,         copy, movePages,
                                   pageLinks,    itemLinks,    removePages, removeItems, read, write};
};

template <class... Lists>
constexpr auto rowsOf(TemplateTable<Lists...>) {
    return std::array{Row<Lists>::type...};
}
constexpr std::array kPageTypes = rowsOf(PageTable());

}  // namespace

std::span<const PageType> pageTypes() {
    return kPageTypes;
}

const PageType* pageType(int code) {
    const auto row =
        std::find_if(kPageTypes.begin(), kPageTypes.end(), [&](const PageType& type) { return type.code == code; });
    return row == kPageTypes.end() ? nullptr : &*row;
}
