// Records a tone into a file, by the way that a spoken take goes.
#pragma once

#include <stdexcept>

#include "media/sound/recording/Recording.h"
#include "tests/support/ScriptedInput.h"

inline void narrate(const std::string& path, double seconds, const OutputFormat& format = offeredFormats().back()) {
    ScriptedInput input;
    Recording recording(input);
    recording.objEncoder.SetFormat(format);
    if (!recording.start(path, 22050, 1)) throw std::runtime_error("no take in " + path);
    input.heard = tone(seconds, 22050);
    recording.stop();
}
