// The pages that count towards a learner's score.
#pragma once

#include <vector>

#include "document/Project.h"

// For each entry of the page index its number among the scored questions of the whole course, from 1; 0 for one that
// does not count. A build that writes only the changed pages still gives each its right number.
std::vector<int> questionNumbers(const Project& project);
