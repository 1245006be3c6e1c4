// Questions for a hosting platform. They are no part of a project, and live only while their dialog is open.
#pragma once

#include <string>

#include "platform/Records.h"

struct AssessmentQuestion {
    enum Type { MultipleChoice = 1, SelectFromList, TrueOrFalse, MissingWord };

    std::string Text;
    int QuestionType = 0;
    bool Live = false;  // the tick in the list, and the one check box of the question's editor

    bool operator==(const AssessmentQuestion&) const = default;
};

// An option or a word names its question by its position; 0 stands for a question that has none yet.
struct AssessmentOption {
    std::string Text;
    int Reserved = 0;
    int Owner = 0;

    bool operator==(const AssessmentOption&) const = default;
};

struct AssessmentWord {
    std::string Word;
    int Owner = 0;

    bool operator==(const AssessmentWord&) const = default;
};

namespace modAssessment {

using Questions = Records<AssessmentQuestion>;
using Options = Records<AssessmentOption>;
using Words = Records<AssessmentWord>;

struct Bank {
    Questions garrAssessQuestions;
    Options garrAssessOptions;  // those of one question in the order of their tabs
    Words garrAssessWords;      // one for a question at most
};

std::string gAssessment_DisplayType(int type);

// --- Copying. What has no owner gets the given one. A list of one option without a text counts as empty.
constexpr int kKeepOwners = -1;
void gReAssign_Assessments(Bank& to, const Bank& from);
void gReAssign_AssessmentsQ(Questions& to, const Questions& from);
void gReAssign_AssessmentsA1(Options& to, const Options& from, int owner);
void gReAssign_AssessmentsA2(Words& to, const Words& from, int owner);

// --- Comparing: true when they differ.
[[nodiscard]] bool gCompare_Assessments(const Bank& a, const Bank& b);
[[nodiscard]] bool gCompare_AssessmentsQ(const Questions& a, const Questions& b);
// Options `a` that count as empty equal any single option.
[[nodiscard]] bool gCompare_AssessmentsA1(const Options& a, const Options& b);
[[nodiscard]] bool gCompare_AssessmentsA2(const Words& a, const Words& b);

}  // namespace modAssessment
