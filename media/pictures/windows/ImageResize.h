// The dialog that shows a picture against the sizes that a design recommends, resizes it and saves it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "catalogue/DesignSizes.h"
#include "media/FileTypes.h"
#include "media/pictures/PictureSizes.h"

namespace modImageManip {

// Without a row the dialog offers all of them; `showBoth` adds the full-page size of a row that has one. Returns the
// files that were saved: what shows one of them, or holds a copy of it, is out of date.
std::vector<ReplacedPicture> gImageManip_View_Single(const std::string& folder, const std::string& file,
                                                     std::optional<DesignSizeRow> row, bool showBoth);
// The same for a file that Save is to write in this format. Nothing asks for one that is no kind of picture.
std::vector<ReplacedPicture> gImageManip_View_Single_Display(const std::string& path, ImageFileType format,
                                                             std::optional<DesignSizeRow> row, bool showBoth);

}  // namespace modImageManip
