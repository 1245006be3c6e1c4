// The instructional design diagnostic: measures the proportions of a course and says what may need some thought.
#pragma once

#include <string>
#include <vector>

#include "document/Project.h"
#include "publish/checks/QuizChecks.h"

struct ExamRow {
    std::vector<std::string> cells;
    int icon = 0;  // a number of catalogue/TreeImageNumbers.h
    bool red = false;
    bool bold = false;
};

struct Examination {
    std::string title;
    std::vector<ExamRow> sections;   // title, pages, duration, comment; then the total
    std::vector<ExamRow> templates;  // name, pages, longest run
    std::vector<ExamRow> groups;     // the same
    std::string general;
    std::string imagePages;
    std::string mediaPages;
    QuizTexts singleSco;
    QuizTexts multiSco;
};

namespace modPublish {

Examination DoPublish_Examine(const Project& project);

}  // namespace modPublish
