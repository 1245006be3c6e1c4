// How the quiz of a course is laid out, and what a designer should know of that before publishing a package. The
// checks only advise.
#pragma once

#include <string>
#include <vector>

#include "document/Project.h"

// A section that holds scored questions or a page with their results. Sections and pages count from 1.
struct QuizSection {
    int Section = 0;
    std::vector<int> QuestionPages;  // their numbers within the section
    std::vector<int> ResultsPages;
    std::vector<int> UnearnablePages;  // the questions without a right answer
    std::vector<int> EmptyPages;       // those with nothing to answer

    int QuestionCount() const { return static_cast<int>(QuestionPages.size()); }
};

struct Quiz {
    std::vector<QuizSection> sections;
    int sectionsInCourse = 0;

    int QuestionCount() const;
    int ResultsPageCount() const;
};

// Lines that each end in CR LF; empty when nothing is to be said.
struct QuizTexts {
    std::string summary;
    std::string serious;
    std::string other;

    bool operator==(const QuizTexts&) const = default;
};

namespace modAssessment {

// The multiple choices and select lists that show no right answer, as positions in the page index, in order. Like the
// others they may count to the score, and not.
std::vector<int> questionsWithoutRightAnswer(const Project& project);
// The other questions without anything to place or to find, which everybody gets right.
std::vector<int> questionsWithNothingToAnswer(const Project& project);

Quiz Publish_QuizExamine(const Project& project);
QuizTexts Publish_QuizExplore_SCO_SINGLE(const Quiz& quiz);
QuizTexts Publish_QuizExplore_SCO_MULTI(const Quiz& quiz);

}  // namespace modAssessment
