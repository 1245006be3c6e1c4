#include "editor/tree/windows/TreeMenus.h"

#include <algorithm>
#include <optional>

#include "common/windows/ProgressWindow.h"
#include "document/PageIndex.h"
#include "editor/tree/TreeCommands.h"
#include "editor/windows/MenuCommands.h"

TreeMenus::TreeMenus(ProjectView& window) : window_(window) {
    const auto insertSection = [](Place place) {
        return [place](OpenProject& open) { Menus_Section_Add(open, place); };
    };
    sectionBefore_ = addInsertion(mnuPop1, "Insert Section Before", insertSection(Place::Before));
    sectionAfter_ = addInsertion(mnuPop1, "Insert Section After", insertSection(Place::After));
    deleteSection_ = add(mnuPop1, "Delete Section", Menus_PageSection_Delete, "Del");
    mnuPop1.addSeparator();
    addSectionsDisplay();
    mnuPop1.addSeparator();
    fillPageTypes(pageBefore_, Place::Before);
    fillPageTypes(pageAfter_, Place::After);
    mnuPop1.addMenu(&pageBefore_);
    mnuPop1.addMenu(&pageAfter_);
    deletePage_ = add(mnuPop1, "Delete Page", Menus_PageSection_Delete, "Del");
    mnuPop1.addSeparator();
    cut_ = add(mnuPop1, "Cu&t", Menus_PageSection_Cut, "Ctrl+X");
    copy_ = add(mnuPop1, "Copy", Menus_PageSection_Copy, "Ctrl+C");
    addPaste();

    mnuSections.addActions({sectionBefore_, sectionAfter_, deleteSection_});
    mnuPage.addActions({pageBefore_.menuAction(), pageAfter_.menuAction(), deletePage_});
}

QAction* TreeMenus::add(QMenu& menu, std::string_view caption, std::function<void(OpenProject&)> command,
                        const char* shortcut) {
    const auto run = [this, command] {
        OpenProject& open = window_.open();
        const int entries = open.project.arrPageIndex.count(), selected = open.selected;
        command(open);
        // As after No: the designer goes on with the same one.
        if (open.project.arrPageIndex.count() == entries && open.selected == selected) {
            window_.showTexts();
            return EnableNodeMenus();
        }
        window_.showProject();
        window_.widget().setFocus();  // which the window hands to the tree
    };
    QAction* const item = addCommand(menu, caption, run, shortcut);
    item->setShortcutContext(Qt::WidgetShortcut);
    return item;
}

QAction* TreeMenus::addInsertion(QMenu& menu, std::string_view caption, std::function<void(OpenProject&)> insert) {
    return addCommand(menu, caption, [this, insert] {
        window_.showEditTab();
        insert(window_.open());
        window_.showProject();
        window_.editTitle();
    });
}

void TreeMenus::addSectionsDisplay() {
    QMenu* const menu = mnuPop1.addMenu("Sections Display");
    const auto display = [](SectionsDisplay mode) {
        return [mode](OpenProject& open) {
            ExpandSections(open.project, mode);
            // A page that stayed selected would open its section again.
            const int section = sectionOf(open.project, open.selected);
            if (open.project.arrPageIndex[section].Expanded == kFalse) open.selected = section;
        };
    };
    add(*menu, "Open All Sections", display(SectionsDisplay::OpenAll));
    add(*menu, "Close All Sections", display(SectionsDisplay::CloseAll));
    add(*menu, "Swap Open && Closed Sections", display(SectionsDisplay::Swap));
}

void TreeMenus::fillPageTypes(QMenu& menu, Place place) {
    auto rows = garrPageTemplates;
    std::ranges::stable_sort(rows, {}, &PageTemplate::iGroup);
    int group = rows.front().iGroup;
    for (const PageTemplate& row : rows) {
        if (std::exchange(group, row.iGroup) != row.iGroup) menu.addSeparator();
        addInsertion(menu, row.stCaption, [row, place](OpenProject& open) { Menus_Page_Add(open, row, place); });
    }
}

void TreeMenus::addPaste() {
    mnuPop1.addMenu(&paste_);
    pasteAfter_ = add(
        paste_, "Paste After", [this](OpenProject&) { Paste(Place::After); }, "Ctrl+V");
    pasteBefore_ = add(paste_, "Paste Before", [this](OpenProject&) { Paste(Place::Before); });
}

void TreeMenus::Paste(Place place) {
    // Only pages of another project bring files.
    std::optional<frmProgressBar> shown;
    Progress silent;
    OpenProject& open = window_.open();
    if (gstClipSourceFolder != open.ProjectFolder.Root) shown.emplace(&window_.widget(), "Pasting...", 4);
    Menus_PageSection_Paste(open, place, shown ? static_cast<Progress&>(*shown) : silent);
}

void TreeMenus::EnableNodeMenus() {
    const OpenProject& open = window_.open();
    const int kind = open.project.arrPageIndex[open.selected].Kind;
    const bool filled = garrClip.arrPageIndex.has(1);
    const bool sectionCopied = filled && garrClip.arrPageIndex[1].Kind == SECTION_ENTRY;

    mnuSections.setEnabled(kind != PAGE_ENTRY);
    mnuPage.setEnabled(kind != ROOT_ENTRY);
    sectionBefore_->setEnabled(kind == SECTION_ENTRY);
    sectionAfter_->setEnabled(kind != PAGE_ENTRY);
    deleteSection_->setEnabled(kind == SECTION_ENTRY);
    pageBefore_.setEnabled(kind == PAGE_ENTRY);
    pageAfter_.setEnabled(kind != ROOT_ENTRY);
    deletePage_->setEnabled(kind == PAGE_ENTRY);
    cut_->setEnabled(kind != ROOT_ENTRY);
    copy_->setEnabled(kind != ROOT_ENTRY);
    paste_.setEnabled(filled);
    pasteBefore_->setEnabled(kind == PAGE_ENTRY || (kind == SECTION_ENTRY && sectionCopied));
}
