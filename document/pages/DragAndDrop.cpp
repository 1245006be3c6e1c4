#include "document/pages/DragAndDrop.h"

#include <algorithm>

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
