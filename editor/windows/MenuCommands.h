// Adds commands to the menus of a project window.
#pragma once

#include <QMenu>
#include <utility>

#include "platform/ui/Events.h"
#include "platform/ui/Text.h"

template <class Work>
QAction* addCommand(QMenu& menu, std::string_view caption, Work work, const char* shortcut = "") {
    QAction* const item = menu.addAction(ui::readable(caption));
    item->setShortcut(QKeySequence(shortcut));
    ui::on(item, &QAction::triggered, item, "cvMain", "Menu_Click", std::move(work));
    return item;
}
