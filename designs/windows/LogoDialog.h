// The logo of a course.
#pragma once

#include <functional>
#include <string>

#include "platform/Questions.h"

struct LogoChoice {
    std::string picture;  // its path, "" for no logo
    std::string alternative;
    bool resize = true;

    bool operator==(const LogoChoice&) const = default;
};

namespace modLogo {

// True when the user changed the choice; nothing is copied here. `resizeFile` opens the resizer for the picture that
// was given; one that is browsed to is still the user's own file, and is left alone.
bool gLogo_Select(LogoChoice& logo, const questions::FileDialog& browsing, const std::function<void()>& resizeFile);

}  // namespace modLogo
