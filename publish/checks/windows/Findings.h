// How the publish dialogs show what the checks have found.
#pragma once

#include <QVBoxLayout>
#include <QWidget>

#include "platform/Numbers.h"
#include "publish/checks/QuizChecks.h"

enum class Ink { Plain, Red, Green, Blue };
// In a shade that can be read on this desktop, light or dark.
Long colourOf(Ink ink);
void writeBold(QWidget& widget, Ink ink);

// A heading over a text that can only be read.
void addQuizSummary(QVBoxLayout& column, const QuizTexts& texts);
// The serious issues and the others, in the same way. `package` is "Single SCO" or "Multi SCO".
void addQuizIssues(QVBoxLayout& column, const QuizTexts& texts, const std::string& package);
