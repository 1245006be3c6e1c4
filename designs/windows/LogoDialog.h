// The logo of a course.
#pragma once

#include <string>

#include "platform/Questions.h"

struct LogoChoice {
    std::string picture;  // its path, "" for no logo
    std::string alternative;
    bool resize = true;

    bool operator==(const LogoChoice&) const = default;
};

namespace modLogo {

// True when the user changed the choice; nothing is copied here.
bool gLogo_Select(LogoChoice& logo, const questions::FileDialog& browsing);

}  // namespace modLogo
