// Lets the user pick a colour for something in a course.
#pragma once

#include "platform/Numbers.h"

namespace modColour {

// Opens the colour picker at the colour. After Cancel false, and the colour is as it was.
bool DoTheColours(Long& colour);

}  // namespace modColour
