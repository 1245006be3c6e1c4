// The frame size of a Flash movie, read from the file's own header.
#pragma once

#include <string>

#include "platform/Numbers.h"

struct SwfFrameSize {
    Integer width = 400;  // pixels; 400 by 400 when the movie cannot be read
    Integer height = 400;
};

SwfFrameSize swfFrameSize(const std::string& path);
