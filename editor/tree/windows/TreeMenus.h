// The menus that change the course tree: Sections, Pages, and the popup menu of the tree. They share their items.
#pragma once

#include "document/Structure.h"
#include "editor/project/OpenProject.h"
#include "editor/windows/ProjectView.h"
#include "platform/ui/Menu.h"

class TreeMenus {
  public:
    explicit TreeMenus(ProjectView& window);

    ui::Menu mnuSections{"Sections"};
    ui::Menu mnuPage{"Pages"};
    ui::Menu mnuPop1;
    // The items whose keys work while the tree has the focus.
    QList<QAction*> keys() const { return {deleteSection_, deletePage_, cut_, copy_, pasteAfter_}; }

    // Leaves on what the selected entry and the clipboard allow.
    void EnableNodeMenus();

  private:
    // An item that changes the project.
    QAction* add(QMenu& menu, std::string_view caption, std::function<void(OpenProject&)> command,
                 const char* shortcut = "");
    // One that adds an entry, which the user names next.
    QAction* addInsertion(QMenu& menu, std::string_view caption, std::function<void(OpenProject&)> insert);
    void addSectionsDisplay();
    void addPaste();
    void fillPageTypes(QMenu& menu, Place place);
    void Paste(Place place);

    ProjectView& window_;
    ui::Menu pageBefore_{"Insert Page Before"}, pageAfter_{"Insert Page After"};
    ui::Menu paste_{"Paste"};
    QAction *sectionBefore_, *sectionAfter_, *deleteSection_, *deletePage_, *cut_, *copy_, *pasteAfter_, *pasteBefore_;
};
