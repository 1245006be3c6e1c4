// The window in which a hot spot is drawn on its picture.
#pragma once

#include <string>

// `picture` is a path; the window opens without it, too. True when `area` is another one now. Errors are reported, and
// the window's size is kept for the next time.
[[nodiscard]] bool editHotSpot(std::string& area, const std::string& picture);
