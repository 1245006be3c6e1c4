#include "editor/tree/TreeCommands.h"

#include "common/LinkedFolders.h"
#include "document/PageIndex.h"
#include "editor/project/SectionFolders.h"
#include "editor/project/WindowSlots.h"
#include "platform/Questions.h"

namespace {

void renumberFolders(OpenProject& open, int section, SectionChange change) {
    keepWorkFolders();
    try {
        RenumberSectionFolders(open.WorkFolder, open.project, section, change);
    } catch (const RuntimeError&) {
        giveUpWorkFolders(open);
    }
}

void follow(OpenProject& open, const StructureEdit& edit) {
    open.selected = edit.selected;
    if (edit.newSection > 0) renumberFolders(open, edit.newSection, SectionChange::Inserted);
}

bool confirmPage(const PageEntry& page, const std::string& verb) {
    return questions::confirmLoss("This will " + verb + " Page: " + page.Title + "\r\n\r\nDo you want to continue?",
                                  verb + " Page");
}

bool confirmSection(const Project& project, int section, const std::string& verb) {
    const auto& index = project.arrPageIndex;
    std::string text = "You are about to " + verb + " the following section: " + index[section].Title + "\r\n";
    const int end = endOfSection(project, section);
    if (end > section + 1) text += "\r\nThis will affect the following pages:\r\n\r\n";
    for (int page = section + 1; page < end; ++page) {
        text += "Page" + std::to_string(page - section) + ": " + index[page].Title + "\r\n";
    }
    return questions::confirmLoss(text + "\r\nAre you sure you want to continue?", verb + " Section");
}

bool mayRemoveSelected(const OpenProject& open, const std::string& verb) {
    const PageEntry& entry = open.project.arrPageIndex[open.selected];
    if (entry.Kind == ROOT_ENTRY) return false;
    return entry.Kind == SECTION_ENTRY ? confirmSection(open.project, open.selected, verb) : confirmPage(entry, verb);
}

void removeSelected(OpenProject& open) {
    const bool isSection = open.project.arrPageIndex[open.selected].Kind == SECTION_ENTRY;
    if (isSection) renumberFolders(open, open.selected, SectionChange::Removing);
    open.selected = deleteEntry(open.project, open.selected);
}

}  // namespace

void Menus_Section_Add(OpenProject& open, Place place) {
    follow(open, addSection(open.project, open.selected, place));
}

void Menus_Page_Add(OpenProject& open, const PageTemplate& pageTemplate, Place place) {
    follow(open, addPage(open.project, pageTemplate, open.selected, place));
}

void Menus_PageSection_Delete(OpenProject& open) {
    if (mayRemoveSelected(open, "Delete")) removeSelected(open);
}

void Menus_PageSection_Cut(OpenProject& open) {
    if (!mayRemoveSelected(open, "Cut")) return;
    Menus_PageSection_Copy(open);
    removeSelected(open);
}

void Menus_PageSection_Copy(const OpenProject& open) {
    copyEntry(open.project, open.selected, open.ProjectFolder.Root);
}

void Menus_PageSection_Paste(OpenProject& open, Place place, Progress& progress) {
    const BusyWindow pasting(open.slot);
    for (const ProjectFolders& folders : {open.ProjectFolder, projectFolders(gstClipSourceFolder)}) {
        if (!checkNoLinkedFolders(folders, "Nothing was pasted.")) return;
    }
    pasteUserFiles(open.ProjectFolder, progress);
    follow(open, pasteClipboard(open.project, open.selected, place));
}

void renameSelected(OpenProject& open, const std::string& title) {
    open.project.arrPageIndex[open.selected].Title = title;
    MarkChanged(open.project, open.selected);
}

void ExpandSections(Project& project, SectionsDisplay display) {
    for (PageEntry& entry : project.arrPageIndex) {
        if (entry.Kind == ROOT_ENTRY && display != SectionsDisplay::CloseAll) entry.Expanded = kTrue;
        if (entry.Kind != SECTION_ENTRY) continue;
        const bool swap = display == SectionsDisplay::Swap;
        entry.Expanded = flag(swap ? entry.Expanded == kFalse : display == SectionsDisplay::OpenAll);
    }
}
