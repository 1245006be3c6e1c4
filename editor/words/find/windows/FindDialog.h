// The command Text Find & Replace. It works on the dialogs' copy of the project, and only Ok takes that back.
#pragma once

#include "editor/windows/ProjectView.h"

void DoTextReplace(ProjectView& view);
