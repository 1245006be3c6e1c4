// Opens projects of the older format (.qx5): a backup first, then new buttons and a menu in the project's folder. What
// goes wrong is told to the user here.
#pragma once

#include <string>

#include "common/Progress.h"

namespace modVersion6 {

// Before a project file is read. For a .qx5 file the user is asked, and the file and the project's subfolders go into a
// ZIP archive in the projects folder, which the user can stop. `bVersion6` becomes whether it is a .qx6 file. False
// when it is not to be opened.
[[nodiscard]] bool gConfirmVersion6_Load(const std::string& path, bool& bVersion6, Progress& progress);

// After a project file was read; a .qx6 project stays as it is. False when the project must not be used.
[[nodiscard]] bool gLoadLFile_ConvertV6(bool bVersion6, int design, const std::string& projectFolder);

}  // namespace modVersion6
