// A picture that a page or the project shows.
#pragma once

#include <string>

#include "platform/Numbers.h"

struct PageImage {
    std::string stFile;   // name in the project's images\user\ folder; empty for no picture
    std::string stAlt;    // alternative and title text
    Integer iEffect = 0;  // row of garrImageEffects, 0 for none

    bool operator==(const PageImage&) const = default;
};
