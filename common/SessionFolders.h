// The folders that this run of the program works in, below the user's temporary folder. Another run leaves them alone
// as long as this one lives, and clears them away when it has died.
#pragma once

#include <string>

// The temporary folder with its backslash; "\" alone when there is none.
inline std::string gstTempRoot = "\\";
// This session's folder without a closing backslash; empty when none could be made.
inline std::string gstSessionTemp;

namespace modSetup {

void GetTemporaryPath();
// Makes the session folder.
void SetupTemp();
// Makes it again, closed to other users and marked as in use, when the machine has cleaned it away in a long session.
// Where somebody has put something in its place, the session gets another folder.
void keepSessionFolder();
// Makes a working folder for a project, with the subfolders of a course. Returns it without a closing backslash, ""
// when none could be made.
std::string SetupChildTemp(const std::string& name);
// Ends the session, and removes its folder with those of sessions that have died. Says nothing about what stays.
void CleanupTemp();

}  // namespace modSetup
