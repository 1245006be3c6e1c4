// How characters of a rich text are written in HTML.
#pragma once

#include <string>

// A character by its code in Windows-1252 or by its Unicode number; "" for one that shows nothing.
std::string HexCharToEntity(int code);
std::string UnicodeToEntity(int number);
