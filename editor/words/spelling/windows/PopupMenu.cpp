#include "editor/words/spelling/windows/PopupMenu.h"

#include "platform/Errors.h"
#include "platform/ui/Menu.h"

int clsMenu::ShowMenu(QWidget& owner, int x, int y) const {
    if (items_.empty()) return 0;  // it would take the keyboard, and show nothing
    ui::Menu menu({}, &owner);
    for (const clsMenuItem& item : items_) {
        auto* const action = new QAction(item.Caption, &menu);
        action->setSeparator(item.isSeparator);
        action->setCheckable(item.Checked);
        action->setChecked(item.Checked);
        action->setEnabled(item.Enabled);
        action->setData(item.ID);
        menu.insertAction(menu.actions().value(item.Position - 1), action);
    }
    const QAction* const chosen = menu.exec({x, y});
    return chosen ? chosen->data().toInt() : 0;
}

clsMenuItem& clsMenu::Add(const QString& caption, int id) {
    const bool isSeparator = caption == "-";
    return items_.emplace_back(
        clsMenuItem{.ID = id, .isSeparator = isSeparator, .Caption = isSeparator ? "" : caption, .Position = ++added_});
}

void clsMenu::Clear() {
    items_.clear();
    added_ = 0;
}

std::list<clsMenuItem>::iterator clsMenu::at(int index) {
    if (index < 1 || index > Count()) throw RuntimeError(errors::kOutsideList);
    return std::next(items_.begin(), index - 1);
}
