// The window that leafs through the pictures of a folder and opens the resizer for one of them.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "media/pictures/PictureSizes.h"

// Hears of the files that the resizer has saved, each time it closes.
using PicturesSaved = std::function<void(const std::vector<ReplacedPicture>&)>;

namespace modImageManip {

void gImageManip_View(const std::string& folder, const PicturesSaved& saved);
// The same for a folder that the user picks.
void gImageManip_GetPath(const PicturesSaved& saved);

}  // namespace modImageManip
