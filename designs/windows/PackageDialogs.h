// Choosing a package by its picture, and keeping what a project has as a package for other projects.
#pragma once

#include <string>

#include "designs/Packages.h"

namespace modFlashMenu {

// True when the folder has got the chosen package.
bool gFlashMenuSelect(const std::string& folder, PackageKind kind);
// True when a package was saved from the folder.
bool gFlashMenuStrip(const std::string& folder, PackageKind kind);

}  // namespace modFlashMenu
