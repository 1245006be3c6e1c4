// The submenus of Tools that work on the media files of a folder. Without a project window, as on the frame, the
// commands for "This Project" are grey.
#pragma once

#include <QMenu>

#include "editor/windows/ProjectView.h"

void addImageStudio(QMenu& mnuTool, ProjectView* window);
// Its commands work, but the submenu is hidden.
void addVideoStudio(QMenu& mnuTool, ProjectView* window);
