// What the scripts of a question page read from the page.
#pragma once

#include <string>
#include <string_view>

#include "output/Lines.h"
#include "output/Navigation.h"
#include "platform/Numbers.h"

namespace modPage {

// Whether the learner may answer twice.
constexpr bool gWriteHTML_MaxNoAttempts(Integer iMaxAttempts) {
    return iMaxAttempts == 2;
}

}  // namespace modPage

namespace modPage_QUIZRESULTS {

// Declares a classic page's hidden buttons, and its number among those that count to the score (0 for none).
void gWriteHTML_WriteOutQuizText(Lines& lines, const NavButtonFlags& flags, int question);

}  // namespace modPage_QUIZRESULTS

namespace modPage_new {

// The same for a current page.
void gWriteHTML_WriteOutQuizText(Lines& lines, const NavButtonFlags& flags, int question);

// Keeps a correct answer from being read at a glance in the page's source: "1,3" becomes "49 44 51". The page scripts
// turn it back with decodeAnswer.
std::string new_encode_answer(std::string_view answer);

}  // namespace modPage_new
