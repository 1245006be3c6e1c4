// The working copy of a project for a modal dialog that may change it, or that a build reads: one for the whole
// program, since only one such dialog is open at a time.
#pragma once

#include "document/Project.h"

inline Project garrDialog;

// `rebuildAll` marks the copied root as changed, which makes a build write every page again.
void DialogArrays_Populate(const Project& project, bool rebuildAll);
// Hands the copy back when the dialog ended with OK. The root counts as changed when it did on either side. The caller
// marks the project changed.
void DialogArrays_Populate2(Project& project);
void DialogArrays_Erase();
