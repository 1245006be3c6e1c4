// Room for texts of many megabytes, such as whole files.
#pragma once

#include <string>

// Like text.reserve(size), but in large memory pages: filling fresh memory page by page costs more than the copying.
void reserveLarge(std::string& text, std::size_t size);
