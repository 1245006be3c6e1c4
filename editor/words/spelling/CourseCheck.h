// The spell check of a whole course: text after text, in course order.
#pragma once

#include <functional>
#include <string>

#include "common/Progress.h"
#include "editor/words/spelling/Proofreader.h"

// How the user has left a text.
struct CheckedText {
    bool store = false;
    bool goOn = true;
};
// Lets the user work through a text that has a word to ask about.
using AskAboutText = std::function<CheckedText(TextCheck& check, int entry)>;

// Each corrected text goes into the project at once, so that halting keeps it. Errors are reported.
void checkCourse(Project& project, TextWalkKind walk, Proofreader& reader, Progress& progress, const AskAboutText& ask);

// The title of the dialog, which tells where the text stands.
std::string spellCaption(const Project& project, int entry);
