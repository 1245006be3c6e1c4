// What the choices of the publish dialog come to, in a course of any design.
#pragma once

#include <optional>

#include "publish/Builder.h"

enum MenuStyle { INTERACTIVE_MENU = 1, LIST_MENU, FLASH_MENU };

inline bool isSingleSco(const PublishSettings& settings) {
    return settings.FullCourse && settings.PublishType == PUBLISH_SINGLE_SCO;
}
inline bool isMultiSco(const PublishSettings& settings) {
    return settings.FullCourse && settings.PublishType == PUBLISH_MULTI_SCO;
}

// How many of them a learner may enter at the start.
int openSections(int sections, SectionOrder access);

// What the designer chose for a section's launch page, or with section 0 for the course index.
std::optional<ScoringSettings> chosenScoring(const BuildOrder& order, int section);
