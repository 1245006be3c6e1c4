// How characters of a rich text are written in HTML.
#pragma once

#include <string>

// A character of Windows-1252; "" for a code that shows nothing.
std::string HexCharToEntity(int code);
// A character by its Unicode number.
std::string UnicodeToEntity(int number);
