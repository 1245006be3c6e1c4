#include "editor/project/SectionFolders.h"

#include <algorithm>

#include "common/FileServices.h"

namespace {

std::string folderOf(const PublishFolders& work, int section) {
    return work.Sections + "section_" + std::to_string(section);
}

int sectionsBefore(const Project& project, int end) {
    const auto& index = project.arrPageIndex;
    return static_cast<int>(std::count_if(index.begin(), index.begin() + end,
                                          [](const PageEntry& entry) { return entry.Kind == SECTION_ENTRY; }));
}

}  // namespace

void SetupSectionFolders(const PublishFolders& work, const Project& project) {
    if (work.Sections.empty()) return;
    const int sections = sectionsBefore(project, project.arrPageIndex.count());
    for (int section = 0; section <= sections; ++section) files::createFolders(folderOf(work, section)).orThrow();
}

void RenumberSectionFolders(const PublishFolders& work, const Project& project, int position, SectionChange change) {
    if (work.Sections.empty() || !project.arrPageIndex.has(position)) return;
    const int section = sectionsBefore(project, position) + 1;
    const int sections = sectionsBefore(project, project.arrPageIndex.count());
    if (change == SectionChange::Inserted) {
        for (int i = sections - 1; i >= section; --i) modSetup::RenameFolder(folderOf(work, i), folderOf(work, i + 1));
        files::createFolders(folderOf(work, section)).orThrow();
    } else {
        modSetup::DelFolder(folderOf(work, section));
        for (int i = section + 1; i <= sections; ++i) modSetup::RenameFolder(folderOf(work, i), folderOf(work, i - 1));
    }
}
