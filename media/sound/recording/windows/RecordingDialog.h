// The Audio Studio: the window that records narration into a folder, and plays the folder's sounds.
#pragma once

#include <string>

#include "platform/media/SoundInput.h"

namespace modImageManip {

void gaudioManip_View(const std::string& folder);
// On a folder that the user picks.
void gAudioManip_GetPath();

// The folder ends in a backslash. Without one, the user picks it at the first recording.
void gDisplay_AudioView(const std::string& folder, SoundInput& input);

}  // namespace modImageManip
