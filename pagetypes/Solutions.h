// A question of the accessible version cannot be answered: its page asks it, and then tells the solution.
#pragma once

#include "pagetypes/Frames.h"

// The picture, then the question.
Lines accessibleQuestion(const CoursePage& page, std::string_view html, const PageImage& image = {});
Lines accessibleAnswers(const Lines& answers);
// The response to the right answer, behind the lines that name it.
Lines accessibleResponse(std::string_view html, const Lines& verdict = {});

// Each text in a form with the holes "n" and "text".
Lines numbered(std::string_view form, const Records<std::string>& texts);
