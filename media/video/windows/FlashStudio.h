// The window in which the user picks a stretch of a movie and turns it into a SWF file.
#pragma once

#include <string>

#include "media/video/Movie.h"

namespace modTools {

// Takes a movie that could be opened. `folder` is where the save dialog starts.
void gDisplay_FlashStudio(const std::string& folder, const Movie& movie);

}  // namespace modTools
