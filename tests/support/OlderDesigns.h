// Builds in a design that a test chooses.
#pragma once

#include "document/Structure.h"
#include "pagetypes/PageWriters.h"
#include "publish/Builder.h"

inline BuildResult buildIn(Design design, Project& project, const BuildOrder& order, Progress& progress) {
    if (design == Design::Classic) return modPage::Publish_CreatePreview(project, order, progress);
    if (design == Design::Accessible) return modPage::Publish_CreatePreview2(project, order, progress);
    return modPage::new_Publish_CreatePreview(project, order, progress);
}

// Deletes the pages that the design has no writer for, and the sections that are empty then.
inline void keepPagesOf(Design design, Project& project) {
    const auto& index = project.arrPageIndex;
    for (int entry = index.upperBound(); entry > 0; --entry) {
        const bool hasPages = index.has(entry + 1) && index[entry + 1].Kind == PAGE_ENTRY;
        const bool stays = index[entry].Kind == PAGE_ENTRY ? hasWriter(index[entry].TemplateType, design) : hasPages;
        if (!stays) deleteEntry(project, entry);
    }
}
