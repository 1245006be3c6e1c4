// The submenus of Tools that work on the media files of a folder. Without a project window, as on the frame, the
// commands for "This Project" are grey.
#pragma once

#include <QMenu>

#include "editor/windows/ProjectView.h"

// Pictures, videos and sounds. The commands of the video studio work, but its submenu is hidden.
void addStudios(QMenu& mnuTool, ProjectView* window = nullptr);
