// The window that lists the videos of a folder, plays them, and hands one to the Flash studio.
#pragma once

#include <string>

#include "platform/media/Converter.h"

namespace modImageManip {

void gMovieManip_View(const std::string& folder, const converter::Programs& programs = {});
// The same for a folder that the user picks.
void gMovieManip_GetPath();

}  // namespace modImageManip
