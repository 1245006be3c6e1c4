// The dialog that attaches a sound to a page, plays it, or takes it away.
#pragma once

#include <string>

#include "media/MediaSelection.h"

// True when `fileName` is another one now: a file in the project's user images, or "" for none. The place's last folder
// is that of the sounds; it changes only then.
[[nodiscard]] bool doAudioEdit_Change(std::string& fileName, const MediaPlace& place);
