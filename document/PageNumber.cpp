#include "document/PageNumber.h"

#include "common/Reporter.h"

namespace modMain {

std::string gDisplayPageSectionNumber(int entry, const Records<PageEntry, 0>& arrPageIndex,
                                      const std::string& separator) {
    return reported("modMain", "gDisplayPageSectionNumber", std::string(), [&]() -> std::string {
        int section = 0, page = 0;
        for (int i = 1; i <= entry; ++i) {
            if (arrPageIndex[i].Kind == SECTION_ENTRY) {
                ++section;
                page = 0;
            } else if (arrPageIndex[i].Kind == PAGE_ENTRY) {
                ++page;
            }
        }
        if (section == 0 || page == 0) return {};
        return std::to_string(section) + separator + std::to_string(page);
    });
}

}  // namespace modMain
