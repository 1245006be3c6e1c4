#include "document/Structure.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/FileWarnings.h"
#include "common/Namesakes.h"
#include "document/PageIndex.h"
#include "document/PageTypes.h"
#include "document/UserFiles.h"
#include "platform/Text.h"

namespace {

int positionForSection(const Project& project, int selected, Place place) {
    const int section = sectionOf(project, selected);
    if (section == 0) return 1;
    return place == Place::Before ? section : endOfSection(project, section);
}

// Makes the first section when the page would have none.
int positionForPage(Project& project, StructureEdit& edit, Place place) {
    if (edit.selected > 0) {
        const bool onPage = project.arrPageIndex[edit.selected].Kind == PAGE_ENTRY;
        return onPage && place == Place::Before ? edit.selected : edit.selected + 1;
    }
    if (!project.arrPageIndex.has(1)) {
        insertSection(project, 1);
        edit = {.selected = 1, .newSection = 1};
    }
    return 2;
}

// The user sees the page that came in.
void openSectionOf(Project& project, int page) {
    project.arrPageIndex[sectionOf(project, page)].Expanded = kTrue;
}

void markChanged(Project& project, const StructureEdit& edit) {
    MarkChanged(project, edit.newSection > 0 ? edit.newSection : edit.selected, true);
}

// Copies the entries first to last, with their records, over those at `position`.
void copyEntries(const Project& source, int first, int last, Project& target, int position) {
    for (int i = first; i <= last; ++i) target.arrPageIndex[position + i - first] = source.arrPageIndex[i];
    for (int i = first; i <= last; ++i) {
        const PageType* type = pageType(source.arrPageIndex[i].TemplateType);
        if (type) type->copy(source, i, target, position + i - first);
    }
}

// Returns whether the project has them all now.
bool pasteFiles(const std::vector<UserFileEntry>& entries, const std::string& source, const std::string& target,
                const std::string& kind, Namesakes& namesakes, Progress& progress) {
    const int count = static_cast<int>(entries.size());
    bool allThere = true;
    for (int i = 1; i <= count; ++i) {
        const std::string file = files::inside(source, entries[i - 1].FileName);
        const std::string copy = files::inside(target, entries[i - 1].FileName);
        namesakes.compare(file, copy);
        if (!copy.empty() && modSetup::FileExists(file)) modMain::CopyFileShell(file, copy, false);
        allThere &= copy.empty() || modSetup::FileExists(copy);
        const int percent = number::toInteger(100.0 * i / count);
        progress.step();
        progress.text("Pasting...[Updating " + kind + " Resources " + std::to_string(percent) + "%]");
        progress.letEventsRun();
    }
    return allThere;
}

}  // namespace

StructureEdit addSection(Project& project, int selected, Place place) {
    const int position = positionForSection(project, selected, place);
    insertSection(project, position);
    const StructureEdit edit{.selected = position, .newSection = position};
    markChanged(project, edit);
    return edit;
}

StructureEdit addPage(Project& project, const PageTemplate& pageTemplate, int selected, Place place) {
    StructureEdit edit{.selected = selected};
    const int position = positionForPage(project, edit, place);
    insertIndexGap(project, position, 0);
    project.arrPageIndex[position] = {.Title = "? " + text::trim(pageTemplate.stCaption),
                                      .Kind = PAGE_ENTRY,
                                      .TemplateType = pageTemplate.iTemplateType};
    if (const PageType* type = pageType(pageTemplate.iTemplateType)) type->add(project, position);
    openSectionOf(project, position);
    markChanged(project, edit);
    edit.selected = position;
    return edit;
}

int deleteEntry(Project& project, int entry) {
    if (entry == 0) return 0;
    const bool isSection = project.arrPageIndex[entry].Kind == SECTION_ENTRY;
    const int extra = isSection ? endOfSection(project, entry) - entry - 1 : 0;
    removeTree(project, entry, extra);
    MarkChanged(project, isSection ? std::min(entry, project.arrPageIndex.upperBound()) : entry - 1, true);
    if (isSection) MarkChanged(project, 0);  // the home page lists the sections
    return isSection ? 0 : entry - 1;
}

void copyEntry(const Project& project, int entry, const std::string& projectFolder) {
    if (entry == 0) return;
    const bool isSection = project.arrPageIndex[entry].Kind == SECTION_ENTRY;
    const int last = isSection ? endOfSection(project, entry) - 1 : entry;
    Project copied;
    copied.arrPageIndex.append();
    insertIndexGap(copied, 1, last - entry);
    copyEntries(project, entry, last, copied, 1);
    garrClip = std::move(copied);
    gstClipSourceFolder = projectFolder;
}

void pasteUserFiles(const ProjectFolders& project, Progress& progress) {
    if (text::isBlank(gstClipSourceFolder) || gstClipSourceFolder == project.Root) return;
    FileWarnings together;
    progress.text("Pasting...[Reading Resources]");
    const ProjectFolders source = projectFolders(gstClipSourceFolder);
    UserFiles named = modPage::Publish_CreatePreview_GetUserImages(garrClip);
    modWrite::addSkinCompanions(named.images, source.ImagesUser);
    progress.setMaximum(static_cast<int>(named.images.size() + named.included.size()) + 2);
    progress.step();
    progress.text("Pasting...[Updating Resources 0%]");
    Namesakes namesakes;
    const bool images = pasteFiles(named.images, source.ImagesUser, project.ImagesUser, "Image", namesakes, progress);
    const bool included =
        pasteFiles(named.included, source.IncludedFiles, project.IncludedFiles, "Include", namesakes, progress);
    // A disk that is away may leave an empty folder.
    if (!(images && included) && !files::folderExists(source.ImagesUser)) {
        FileWarnings::tell("The pages come without pictures or other files, since those in " +
                           files::shown(source.Root) + " are missing.");
    }
    progress.step();
    progress.text("Pasting...[Clean-up]");
    namesakes.tell();
}

StructureEdit pasteClipboard(Project& project, int selected, Place place) {
    StructureEdit edit{.selected = selected};
    const int count = garrClip.arrPageIndex.upperBound();
    if (count < 1) return edit;
    int position = 0;
    if (garrClip.arrPageIndex[1].Kind == SECTION_ENTRY) {
        position = edit.newSection = positionForSection(project, selected, place);
    } else {
        position = positionForPage(project, edit, place);
    }
    insertIndexGap(project, position, count - 1);
    copyEntries(garrClip, 1, count, project, position);
    if (garrClip.arrPageIndex[1].Kind == PAGE_ENTRY) openSectionOf(project, position);
    markChanged(project, edit);
    return edit;
}
