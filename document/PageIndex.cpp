#include "document/PageIndex.h"

#include <algorithm>

#include "document/PageTypes.h"

namespace {

void movePages(Project& project, const std::vector<int>& moved) {
    for (const PageType& type : pageTypes()) type.movePages(project, moved);
}

}  // namespace

int findInMain(const Project& project, int entry) {
    const PageType* type = pageType(project.arrPageIndex[entry].TemplateType);
    return type ? type->find(project, entry) : -1;
}

int sectionOf(const Project& project, int entry) {
    while (entry > 0 && project.arrPageIndex[entry].Kind != SECTION_ENTRY) --entry;
    return entry;
}

int endOfSection(const Project& project, int section) {
    int end = section + 1;
    while (project.arrPageIndex.has(end) && project.arrPageIndex[end].Kind == PAGE_ENTRY) ++end;
    return end;
}

void MarkChanged(Project& project, int entry, bool structure) {
    auto& index = project.arrPageIndex;
    if (entry > index.upperBound() || entry < kWholeProject) return;
    project.bAutoSaveDue = false;
    project.bProjectChanged = true;

    if (entry == kWholeProject) {
        for (PageEntry& each : index) each.Changed = true;
    } else if (index[entry].Kind != PAGE_ENTRY) {
        index[0].Changed = index[entry].Changed = true;
    } else if (!structure) {
        index[entry].Changed = true;
    } else if (const int section = sectionOf(project, entry); section > 0) {
        index[section].Changed = true;
    }
}

void ClearChanged(Project& project) {
    project.bProjectChanged = false;
}

void insertIndexGap(Project& project, int position, int extra) {
    auto& index = project.arrPageIndex;
    const int before = index.count();
    const int opened = extra + 1;
    if (position < 1 || position > before) throw RuntimeError(errors::kOutsideList);
    number::toInteger(before + extra);  // the last position must fit a record

    for (int i = 0; i < opened; ++i) index.append();
    std::rotate(index.begin() + position, index.begin() + before, index.end());

    std::vector<int> moved(before);
    for (int i = 0; i < before; ++i) moved[i] = i < position ? i : i + opened;
    movePages(project, moved);
}

void insertSection(Project& project, int position) {
    insertIndexGap(project, position, 0);
    project.arrPageIndex[position] = {.Title = "New Section", .Kind = SECTION_ENTRY};
}

void removeTree(Project& project, int position, int extra) {
    const int before = project.arrPageIndex.count();
    const int end = position + extra + 1;
    project.arrPageIndex.remove(position, end - 1);

    std::vector<int> moved(before);
    for (int i = 0; i < before; ++i) moved[i] = i < position ? i : i < end ? PageType::kRemoved : i - (end - position);
    movePages(project, moved);
}
