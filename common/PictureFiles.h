// Tells a picture from a file that is only named like one.
#pragma once

#include <string>
#include <string_view>

inline constexpr char kIsNoPicture[] = "This file is no picture.";

bool isNamedLikeAPicture(std::string_view name);
// Whether it starts as a PNG, JPEG, GIF, BMP or WebP file does. Browsers go by that, whatever the name says. Raises an
// error for a file that cannot be read.
bool holdsAPicture(const std::string& file);
