// The four text colours of a course, the texts of its buttons and the descriptions of its pages.
#pragma once

#include "designs/CourseSettings.h"

namespace modAccessFiles {

// Those of a project or, with `global`, those that new projects start with. True when the user changed them.
bool gDoProjectColours(ColoursAndTexts& edited, bool global);

}  // namespace modAccessFiles
