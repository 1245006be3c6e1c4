// A font as the settings, the project header and the font dialog know it.
#pragma once

#include <string>

#include "platform/Numbers.h"

struct FontSettings {
    std::string stName;
    Integer iSize = 0;  // points
    Integer bBold = kFalse;
    Integer bItalic = kFalse;
    Integer bStrikethrough = kFalse;
    Integer bUnderline = kFalse;

    bool operator==(const FontSettings&) const = default;
};
