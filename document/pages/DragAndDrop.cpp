#include "document/pages/DragAndDrop.h"

#include <algorithm>

namespace modPage_DRAGDROP {

int DoArrayFindItem_DRAGDROP(const Records<DRAGDROPItemRecord>& items, int owner, int itemNo) {
    for (int i = 1; i <= items.upperBound(); ++i) {
        if (items[i].iOwner == owner && items[i].iItemNo == itemNo) return i;
    }
    return -1;
}

}  // namespace modPage_DRAGDROP
