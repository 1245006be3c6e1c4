#include "document/pages/DragAndDrop.h"

#include <algorithm>

void oldColumnNames(FieldReader& file, DRAGDROPRecord& page) {
    file(page.stOldColumn1, page.stOldColumn2);
}

void oldColumnNames(FieldWriter& file, const DRAGDROPRecord& page) {
    const auto& columns = page.arrColumns;
    const bool namesOnly = !file.since(Version::a6) || columns.count() == 1;
    file(namesOnly && columns.has(0) ? columns[0].stName : page.stOldColumn1);
    file(namesOnly && columns.has(1) ? columns[1].stName : page.stOldColumn2);
}

void columns(FieldReader& file, DRAGDROPRecord& page) {
    if (!file.since(Version::a6)) {
        page.arrColumns = {{.stName = page.stOldColumn1}, {.stName = page.stOldColumn2}};
        return;
    }
    const int last = file.number(0);
    if (last == 0) {
        page.arrColumns = {{.stName = page.stOldColumn1}};
    } else {
        file.records(page.arrColumns, last + 1);
    }
}

void columns(FieldWriter& file, const DRAGDROPRecord& page) {
    if (!file.since(Version::a6)) return;
    const int last = std::max(page.arrColumns.upperBound(), 0);
    file.number(last);
    if (last > 0) file.records(page.arrColumns, last + 1);
}

namespace modPage_DRAGDROP {

int DoArrayFindItem_DRAGDROP(const Records<DRAGDROPItemRecord>& items, int owner, int itemNo) {
    for (int i = 1; i <= items.upperBound(); ++i) {
        if (items[i].iOwner == owner && items[i].iItemNo == itemNo) return i;
    }
    return -1;
}

std::string gWriteHTML_DRAG_AND_DROP_ReOrder(Records<DRAGDROPItemRecord>& items) {
    if (items.count() > 1) {
        Records<DRAGDROPItemRecord> ordered;
        std::ranges::stable_sort(items, {}, &DRAGDROPItemRecord::iItemNo);
        for (DRAGDROPItemRecord& item : items) {
            if (item.iItemNo == ordered.count() + 1) ordered.append(std::move(item));
        }
        items = std::move(ordered);
    }
    std::string answer;
    for (const DRAGDROPItemRecord& item : items) answer += std::to_string(item.iColumn) + "_";
    return answer;
}

}  // namespace modPage_DRAGDROP
