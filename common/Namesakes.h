// A file that the user chooses never replaces one that has its name in the project: other pages may show that one.
#pragma once

#include <string>

// After the copy. Tells the user when the project's file is not the chosen one.
void tellWhenAnother(const std::string& chosen, const std::string& inProject);
