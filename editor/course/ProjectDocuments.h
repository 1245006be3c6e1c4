// Brings a document that belongs to a whole course, such as its help file, into the project.
#pragma once

#include <string>

#include "platform/Questions.h"

// Lets the user choose a document and copies it into the folder. `kind` completes the title "Please select …". Returns
// its name as the disk spells it; "" after Cancel or a failure, which is told.
std::string DoDocSelect(questions::FileDialog& CD, const std::string& filter, const std::string& kind,
                        const std::string& folder);
