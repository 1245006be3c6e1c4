// Tells a picture from a file that is only named like one.
#pragma once

#include <string>
#include <string_view>

inline constexpr char kIsNoPicture[] = "This file is no picture.";

bool isNamedLikeAPicture(std::string_view name);
// Whether a file's first bytes are those of a PNG, JPEG, GIF, BMP or WebP. Browsers go by that, whatever the name says.
constexpr std::size_t kPictureStartLength = 18;
bool startsAPicture(std::string_view bytes);
