// How the editor makes the web copies of its projects, and where it keeps them.
#pragma once

#include <memory>
#include <optional>

#include "publish/building/copies/WebCopies.h"

// Without one, the projects that are opened from then on convert nothing.
inline std::optional<converter::Programs> webConverter{std::in_place};

// They are kept in the user's cache folder; where that takes none, until the end of the session.
std::unique_ptr<WebCopies> newWebCopies();
