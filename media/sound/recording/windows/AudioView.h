// A second window on a folder's sounds, which no command opens: two lists with a player each, and a plain recorder of
// WAVE files from the machine's default device.
#pragma once

#include <string>

#include "platform/media/SoundInput.h"

// The folder ends in a backslash.
void showAudioView(const std::string& folder, SoundInput& input);
