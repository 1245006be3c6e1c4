// The command "Publish Project".
#pragma once

#include "editor/windows/ProjectView.h"

void mnuPublishItem(ProjectView& window);
