// The program's own small pictures, sharp on every screen and visible on every desktop.
#pragma once

#include <QIcon>
#include <QString>

namespace ui {

// ":/pictures/<name>.png" in both its sizes. While the desktop is dark it shows "<name>-dark.png", where there is one.
QIcon icon(const QString& name);

}  // namespace ui
