// Tells a sound from a file that is only named like one.
#pragma once

#include <string_view>

// By a file's first bytes, which is what browsers go by, whatever the name says.
bool startsASound(std::string_view bytes);
inline constexpr std::size_t kSoundStartLength = 8192;  // so many bytes are enough
inline constexpr char kIsNoSound[] = "This file is no sound.";
