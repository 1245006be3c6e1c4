// The pages that count towards a learner's score.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "document/Project.h"

// For each entry of the page index its number among the scored questions of the whole course, from 1; 0 for one that
// does not count. A build that writes only the changed pages still gives each its right number.
std::vector<int> questionNumbers(const Project& project);

// Three letters, by which a course's scripts find a learner's progress again after an update: a section is known by its
// title, a question by what it asks and which answers are right.
std::string progressMark(std::string_view text);
std::string questionMark(const Project& project, int entry);
