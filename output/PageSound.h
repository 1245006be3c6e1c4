// The sound that belongs to a page. `file` is its name in the project's user images, "" for none.
#pragma once

#include <string_view>

#include "output/Lines.h"
#include "output/PublishSettings.h"
#include "platform/Numbers.h"

namespace modPage {

// Plays the sound while a classic page is open, if the project allows sounds (bAudio).
void gWriteHTML_WriteOutSoundCode(Lines& lines, std::string_view file, Integer bAudio);

}  // namespace modPage

namespace modPage_new {

// Links the sound and plays it. A published course has a player for it, which other builds do without.
void new_gWriteHTML_SoundLink(Lines& lines, std::string_view file, const PublishSettings& settings);

}  // namespace modPage_new
