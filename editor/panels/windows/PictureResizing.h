// Opens the resizer for a picture of a project, and brings the project up to date with what was saved there.
#pragma once

#include "catalogue/DesignSizes.h"
#include "editor/project/OpenProject.h"

// `name` is that of a file in the user images.
void resizePicture(OpenProject& open, const std::string& name, DesignSizeRow row, bool showsBoth);
