// What the recording windows show, and how they read what the user typed.
#pragma once

#include <optional>
#include <string>

#include "platform/media/SoundInput.h"

// "1:15"
std::string lengthText(long long milliseconds);
// "512 bytes", "2 KB", "1.5 MB"
std::string sizeText(long long bytes);
// The hint at the list of lines. Without one, the former stays.
std::optional<std::string> hintOfLine(LineType type, const std::string& name);

// Both show their own warning when the text fails.
[[nodiscard]] std::optional<int> checkedSamplerate(const std::string& typed);
// The name of a file, with its ending, that lies in the folder, can be seen there and fits into a course.
[[nodiscard]] bool checkSoundName(const std::string& folder, const std::string& name);
