// Makes the bytes of a GIF file, which Qt reads but does not write.
#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "media/pictures/PictureSizes.h"

// The pixels are 0xAARRGGBB, row after row; one that is less than half opaque becomes transparent. More colours than
// the format holds are reduced to those that fit the picture best. "" for a size that the format cannot hold.
std::string gifFile(std::span<const std::uint32_t> pixels, PictureSize size);
