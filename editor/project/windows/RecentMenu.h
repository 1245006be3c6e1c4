// The recent projects at the foot of the File menus.
#pragma once

#include <QMenu>

namespace modRecent {

// From now on the menu ends with the projects that are the latest whenever it opens.
void addRecentFiles(QMenu& mnuFile);

}  // namespace modRecent
