// Saves open projects: at the user's command, before a window closes, and every few minutes.
#pragma once

#include "common/Progress.h"
#include "document/ProjectFile.h"
#include "editor/project/OpenProject.h"

// Asks before it replaces what another program wrote meanwhile. True when every byte is on the disk; what went wrong,
// the user has been told.
[[nodiscard]] bool saveProject(OpenProject& open, Progress& statusBar);
// What the status bar says of the project in front: that it or another one could not be saved, and why, or else where
// it stands.
std::string statusOf(const OpenProject& open);
// Asks, then writes an extra file for an older version of the program: kFormat52 to kFormat54. What that version does
// not know is missing there, so the project keeps its unsaved changes; one that came from that file has such changes
// now.
void saveForOlderVersion(OpenProject& open, int versionCode, Progress& statusBar);

// Copies the project into a folder of its own and goes on there.
[[nodiscard]] bool saveAs(OpenProject& open, const ProjectWish& wish, Progress& progress);

// The auto-save timer's tick: from now on the user has paused.
void setAuto(OpenProject& open);
// Saves unsaved changes, but never with a box, which the user's typing would answer: what must be asked waits for a
// save of his own. For a user who has not paused since the tick before it skips one round, but never two.
void Do_AutoSave(OpenProject& open);

// The user has agreed to leave the program: unchanged projects then close without a question.
inline bool gbExitConfirmed = false;
// Asks before a project closes, and saves it if the user wants that. A refusal takes the agreement back.
bool mayClose(OpenProject& open, bool withProgram, Progress& statusBar);
