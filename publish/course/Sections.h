// The sections of a course as its index page lists them.
#pragma once

#include <string>
#include <vector>

#include "pagetypes/CoursePage.h"

struct SectionEntry {
    int number = 0;  // of its folder
    std::string Title;
    std::string Description;  // rich text
    int PageCount = 0;
    int questions = 0;      // that count to the score
    int firstQuestion = 0;  // its number in the whole course; 0 without one
    std::string questionMarks;

    // Takes in the number that a page's question has in the whole course; 0 is none.
    void addQuestion(int question) {
        if (question > 0 && ++questions == 1) firstQuestion = question;
    }
};

// A section without pages has no entry, but keeps its number.
std::vector<SectionEntry> courseSections(const Project& project, const std::vector<CoursePage>& pages);
