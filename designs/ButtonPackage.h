// Packages of buttons: folders with the pictures of a button design and their description.
#pragma once

#include <string>
#include <vector>

// The names of the design's files that the package holds.
std::vector<std::string> buttonFilesIn(const std::string& package);

namespace modVersion6 {

enum class Lacks { Nothing, Optional, Required };
Lacks gSwapButtons_Check(const std::string& package);

// Copies a package into a folder, over the buttons there. False when a file could not be copied, which the user was
// told; what the package lacks stays as it is.
bool gSwapButtons(const std::string& target, const std::string& package);

}  // namespace modVersion6
