// The window of the instructional design diagnostic.
#pragma once

#include "document/Project.h"

namespace modTools {

// Examines the project and shows the report until the user leaves it.
void gDoDiagnostic(const Project& project);

}  // namespace modTools
