// The sources of the style sheets hold one rule a line, "selector{declaration;declaration}". Here are the two forms
// that they are published in, and the rules that several sheets share.
#pragma once

#include <string>
#include <string_view>

#include "output/Lines.h"

namespace rules {

// The rules up to each empty line, as one line.
Lines compact(const Lines& rules);
// One declaration a line. A line that is no rule, such as a comment, stays as it is.
Lines readable(const Lines& rules);
// Fills the holes that name shared rules, such as @emphasis@; all other holes stay.
std::string withShared(std::string_view rules);

}  // namespace rules
