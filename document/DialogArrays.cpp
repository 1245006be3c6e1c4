#include "document/DialogArrays.h"

void DialogArrays_Populate(const Project& project, bool rebuildAll) {
    garrDialog = project;
    garrDialog.arrPageIndex[0].Changed = rebuildAll;
}

void DialogArrays_Populate2(Project& project) {
    const bool wasPending = project.arrPageIndex[0].Changed;
    project = garrDialog;
    project.arrPageIndex[0].Changed |= wasPending;
}

void DialogArrays_Erase() {
    garrDialog = Project();
}
