#include "document/Repair.h"

#include <algorithm>
#include <map>
#include <set>

#include "catalogue/PageTemplates.h"
#include "document/EachText.h"
#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "document/PageTypes.h"

namespace {

constexpr TemplateCode kLastDiagnosed = QUIZRESULTS;

bool isPageOf(const Project& project, int entry, const PageType& type) {
    return entry > 0 && project.arrPageIndex.has(entry) && project.arrPageIndex[entry].TemplateType == type.code;
}

std::vector<int> badPages(const Project& project, const PageType& type) {
    std::vector<int> bad;
    std::vector<bool> claimed(project.arrPageIndex.count());
    int position = 0;
    for (const auto& [entry, order] : type.pages(project)) {
        ++position;
        if (entry < 0) throw RuntimeError(errors::kOutsideList);
        if (!isPageOf(project, entry, type) || claimed[entry]) {
            bad.push_back(position);
        } else {
            claimed[entry] = true;
        }
    }
    return bad;
}

std::vector<int> badItems(const Project& project, const PageType& type) {
    const PageTemplate* pageTemplate = templateOf(type.code);
    const int pages = static_cast<int>(type.pages(project).size());
    if (pages == 0 || !pageTemplate || pageTemplate->iMaxItems < 1) return {};

    std::vector<int> bad;
    const int orders = pageTemplate->iMaxItems + 1;
    std::vector<bool> taken((pages + 1) * orders);
    int position = 0;
    for (const auto& [owner, order] : type.items(project)) {
        ++position;
        if (owner < 0 || order < 0 || order >= orders) throw RuntimeError(errors::kOutsideList);
        // Items of missing owners share a row with those of owner 0.
        auto&& place = taken[(owner <= pages ? owner : 0) * orders + order];
        if (owner > pages || place) bad.push_back(position);
        place = true;
    }
    return bad;
}

// The tree has a node for every entry, so each must be the root, a section or a page.
bool mendKinds(Project& project) {
    bool mended = false;
    for (int i = 0; i <= project.arrPageIndex.upperBound(); ++i) {
        PageEntry& entry = project.arrPageIndex[i];
        const bool known = i == 0 ? entry.Kind == ROOT_ENTRY : entry.Kind == SECTION_ENTRY || entry.Kind == PAGE_ENTRY;
        if (known) continue;
        entry.Kind = i == 0 ? ROOT_ENTRY : entry.TemplateType == NO_TEMPLATE ? SECTION_ENTRY : PAGE_ENTRY;
        mended = true;
    }
    return mended;
}

bool removeStrayRecords(Project& project) {
    bool removed = false;
    for (const PageType& type : pageTypes()) {
        std::vector<int> strays;
        int position = 0;
        for (const auto& [entry, order] : type.pages(project)) {
            ++position;
            if (!isPageOf(project, entry, type)) strays.push_back(position);
        }
        if (type.removePages(project, strays)) removed = true;
    }
    return removed;
}

bool leadWithSection(Project& project) {
    if (!project.arrPageIndex.has(1) || project.arrPageIndex[1].Kind != PAGE_ENTRY) return false;
    insertSection(project, 1);
    return true;
}

// The panel lists items 1, 2 ... of a page, up to the first number that none has.
bool numberPlaylists(Project& project) {
    std::map<int, std::vector<JUKEBOXItemRecord*>> playlists;
    for (JUKEBOXItemRecord& item : project.arrJUKEBOXItems) playlists[item.iOwner].push_back(&item);
    bool changed = false;
    for (auto& [owner, items] : playlists) {
        std::ranges::stable_sort(items, {}, &JUKEBOXItemRecord::iOrder);
        Integer order = 0;
        for (JUKEBOXItemRecord* item : items) {
            ++order;
            if (item->iOrder != order) changed = true;
            item->iOrder = order;
        }
    }
    return changed;
}

// Links change in a repair, so a record is known by its texts.
std::vector<LostRecord> recordsOf(const Project& project) {
    std::vector<LostRecord> all;
    forEachList(project, [&](const auto& records) {
        for (const auto& record : records) {
            constexpr bool isPage = requires {
                record.iPageIndex;
            };
            all.push_back({isPage, {}});
            eachText(record, [&](std::string_view text) {
                if (!text.empty()) all.back().texts.emplace_back(text);
            });
        }
    });
    return all;
}

}  // namespace

std::vector<modDiagnostics::ArrayDiagnosis> modDiagnostics::gDiagnose_ProjectArrays(const Project& project) {
    std::vector<ArrayDiagnosis> found;
    for (const PageType& type : pageTypes()) {
        if (type.code > kLastDiagnosed) continue;
        ArrayDiagnosis diagnosis{type.code, badPages(project, type), badItems(project, type)};
        if (!diagnosis.pages.empty() || !diagnosis.items.empty()) found.push_back(std::move(diagnosis));
    }
    return found;
}

bool RepairArraysAfterLoad(Project& project) {
    const auto found = modDiagnostics::gDiagnose_ProjectArrays(project);
    for (const auto& diagnosis : found) {
        const PageType* type = pageType(diagnosis.code);
        type->removeItems(project, diagnosis.items);
        type->removePages(project, diagnosis.pages);
    }
    return ArrayTest(project) || !found.empty();
}

bool ArrayTest(Project& project) {
    bool changed = mendKinds(project);
    if (removeStrayRecords(project)) changed = true;
    if (leadWithSection(project)) changed = true;
    if (numberPlaylists(project)) changed = true;
    return changed;
}

std::vector<LostRecord> lostInRepair(const Project& damaged, const Project& repaired) {
    const std::vector<LostRecord> left = recordsOf(repaired);
    std::multiset<LostRecord> unmatched(left.begin(), left.end());
    std::vector<LostRecord> lost;
    for (LostRecord& record : recordsOf(damaged)) {
        if (unmatched.extract(record).empty()) lost.push_back(std::move(record));
    }
    return lost;
}
