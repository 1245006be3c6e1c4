// Brings the files that belong to a whole course, its help document and its logo, into the project.
#pragma once

#include <string>

#include "platform/Questions.h"

// Copies a file into a folder of the project under that name, and returns the name as the disk spells it. A file that
// has the name already stays; the user is told when it is another one. After a failure, which is told too, "".
std::string bringIntoProject(const std::string& file, const std::string& folder, const std::string& name);

// Lets the user choose a document and brings it into the folder. `kind` completes the title "Please select …". Returns
// its name; "" after Cancel or a failure.
std::string DoDocSelect(questions::FileDialog& CD, const std::string& filter, const std::string& kind,
                        const std::string& folder);
