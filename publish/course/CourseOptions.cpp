#include "publish/course/CourseOptions.h"

#include <algorithm>

int openSections(int sections, SectionOrder access) {
    if (access == SECTIONS_IN_SEQUENCE) return 1;
    return access == LAST_SECTION_PROTECTED ? std::max(sections - 1, 1) : sections;
}

std::optional<ScoringSettings> chosenScoring(const BuildOrder& order, int section) {
    if (order.settings.PublishType == PUBLISH_SINGLE_SCO && order.garrScoringSingle.has(1)) {
        return order.garrScoringSingle[1];
    }
    if (order.settings.PublishType == PUBLISH_MULTI_SCO && section > 0) {
        const auto own = std::ranges::find(order.garrScoringMulti, section, &ScoringSettings::Section);
        if (own != order.garrScoringMulti.end()) return *own;
    }
    return {};
}
