// What kind of media file a name stands for. Only the end of what follows the name's first point counts, in any letter
// case: "a.b.jpg" and "a.xjpg" are pictures, "photojpg" is nothing.
#pragma once

#include <optional>
#include <string>

#include "platform/media/PictureKinds.h"

ImageFileType formatOfName(const std::string& fileName);

bool isMovieName(const std::string& fileName);

enum class SoundFormat { Wave, Other };
std::optional<SoundFormat> soundFormatOfName(const std::string& fileName);

namespace modImageManip {

// The text before the first delimiter; `source` keeps what follows it. Without one, all of the text is taken.
std::string gString_TakeFirst(std::string& source, char delimiter);

}  // namespace modImageManip
