// The scoring of one SCO as the designer reads it, and the questions about a choice that decides every learner's
// status.
#pragma once

#include <array>
#include <string>

#include "publish/Scoring.h"

namespace scoring {

// By ScoreRecording.
inline constexpr std::array kRecordings{"Do not record the student score", "Record student score on first attempt only",
                                        "Record increasing student score", "Record student score on each attempt"};

// "Passmark 3 out of 10" for the PassMark 4.
std::string passMarkText(int passMark, int questions);
// Recording, pass mark, status and page locking.
std::array<std::string, 4> details(const ScoringSettings& entry);

// The choice that the designer must or wants to change, after he was told or asked.
enum class Doubt { None, Recording, PassMark, Status };
Doubt enteredCorrectly(const ScoringSettings& entry);

}  // namespace scoring
