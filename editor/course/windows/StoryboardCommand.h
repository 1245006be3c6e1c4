// The command Storyboard Export: asks for a Word document and writes the course into it.
#pragma once

#include "editor/windows/ProjectView.h"

void DoStoryBoard(ProjectView& window);
