// What a dialog asks about a typed text before it accepts it. Each check shows its own warning when the text fails.
// And what it asks about a single key.
#pragma once

#include <string>

namespace modCheck {

// Filled; for the field "Project Name" also free of what no file name may hold.
bool gCheckTextEntry(const std::string& text, const std::string& field);
// A word of three characters or more, without a blank.
bool gCheckTextNoSpaces(const std::string& text, const std::string& field);
bool gCheckFolderExists(const std::string& path, bool report);

}  // namespace modCheck

namespace modVorl {

bool IsEnterKey(int keyCode);
// Lets digits, Enter and Backspace pass; any other key becomes 0, which is no key.
void DigitsOnlyKeyPress(int& keyCode);

}  // namespace modVorl
