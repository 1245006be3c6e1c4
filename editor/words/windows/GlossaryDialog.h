// The glossary of a course: none, an address, or a list of words.
#pragma once

#include "designs/CourseSettings.h"

// True when the user confirmed; else the glossary is as it was.
bool editGlossary(Glossary& glossary);
