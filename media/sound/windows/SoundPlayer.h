// The dialog that plays one sound file.
#pragma once

#include <string>

void playAudioFile(const std::string& path);
