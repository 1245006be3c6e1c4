// The script that switches a page of the accessible version between the colour schemes.
#pragma once

#include "output/Lines.h"

namespace modAccessFiles {

// It keeps the learner's choice in a cookie.
Lines gHTML_STYLE_SWITCH();

}  // namespace modAccessFiles
