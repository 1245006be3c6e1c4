// The letters that lead with Alt to menus and their items, to fields and to buttons. A caption need not come with one:
// it gets a letter that is free in its place, as soon as it stands there. One that has a letter keeps it, unless
// another caption could not have any.
#pragma once

#include <QEvent>

class QWidget;

namespace ui {

// Sees every event of the program: an item comes into a menu, a dialog comes on the screen.
void followWithAccessKeys(QObject* receiver, QEvent::Type event);

// To the fields and buttons that show in the widget's dialog or project window. For one whose contents have changed.
void giveAccessKeys(const QWidget* widget);

}  // namespace ui
