// Pages that lack what they are about, so that a learner finds a gap there.
#pragma once

#include <string>
#include <vector>

#include "document/Project.h"

struct UnfinishedPage {
    int entry = 0;     // in the page index
    std::string lack;  // goes on after the page's name: "has no picture."
};

// In the order of the course. A package of several SCOs `scoresEachSection` alone.
std::vector<UnfinishedPage> unfinishedPages(const Project& project, bool scoresEachSection);
