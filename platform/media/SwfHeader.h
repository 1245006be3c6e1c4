// The frame size of a Flash movie, read from the file's own header, and whether the movie is what its header says.
#pragma once

#include <optional>
#include <string>

#include "platform/Numbers.h"

struct SwfFrameSize {
    Integer width = 400;  // pixels; 400 by 400 when the movie cannot be read
    Integer height = 400;
};

SwfFrameSize swfFrameSize(const std::string& path);

// The frames of a movie that is not compressed. Nothing unless the file has the length and the frames that its header
// names, and a proper end.
std::optional<int> framesOfWholeSwf(const std::string& path);
