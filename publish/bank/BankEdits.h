// What the dialogs of the question bank do with its questions and their options.
#pragma once

#include <string>

#include "publish/bank/QuestionBank.h"

namespace modAssessment {

// One question with what belongs to it, on its way to an editor and back.
struct Draft {
    int number = 0;  // 0 for a new question
    AssessmentQuestion question;
    Options garrAssessEditOptions;
    Words garrAssessEditWords;
};

Draft draftOf(const Bank& bank, int number);
// Returns the question's number; a new one comes last. Its options or its word then stand before all others.
int putQuestion(Bank& bank, Draft draft);
// The questions behind it move up, with their options and words.
void DoTheRemove(Bank& bank, int number);

constexpr int kMostOptions = 13;
// Puts a blank option at this place, unless the list is full.
void insertOption(Options& options, int place, int owner);
// The only option is emptied instead.
void removeOption(Options& options, int place);

// Makes today's folder in the publish folder and names the latter; it asks first when few questions are live. No file
// is written.
void DoExport(const Bank& bank, const std::string& publishFolder);
int liveQuestions(const Bank& bank);

}  // namespace modAssessment
