#include "platform/ui/Menu.h"

#include "platform/Errors.h"
#include "platform/ui/Text.h"

namespace ui {

Menu::Menu(std::string_view caption, QWidget* parent) : QMenu(toQt(caption), parent) {
    setSeparatorsCollapsible(false);  // a form that hides items hides their separators too
}

QAction* Menu::add(std::string_view caption, const char* shortcut) {
    if (caption == "-") return addSeparator();
    QAction* action = addAction(toQt(caption));
    action->setShortcut(QKeySequence(shortcut));
    const int index = count() - 1;
    connect(action, &QAction::triggered, this, [this, index] { emit itemClick(index); });
    return action;
}

QAction* Menu::item(int index) const {
    if (index < 0 || index >= count()) throw RuntimeError(errors::kOutsideList);
    return actions()[index];
}

}  // namespace ui
