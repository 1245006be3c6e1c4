// What the program asks of the system around it: its name, the user's special folders, the Flash Player's leave to run
// previews.
#pragma once

#include <string>

// The file that names the temporary folder to the Flash Player; empty until its folder was found.
inline std::string gstFlashTrustFile;

namespace modMenus {

enum class SpecialFolder { Documents, ApplicationData };
// Without a closing backslash, but for a root.
std::string FindWindowsFolder(SpecialFolder folder);

// The running system as it names itself; empty when it does not.
std::string GetWindowsVersion();

// True when the trust file is there. Without a Flash Player nothing is written.
bool gWriteFlashPermissionsFile();
// Part of the clean-up at the program's end, which tells no failure.
bool gRemoveFlashPermissionsFile();

}  // namespace modMenus
