// The size and kind of a picture file, read from its first bytes without decoding it.
#pragma once

#include <string>

#include "platform/media/PictureKinds.h"

// A photograph has the size in which a browser shows it: upright.
struct ImageDetails {
    int Width = 0;   // pixels; 0 when unknown
    int Height = 0;  // pixels; 0 when unknown
    int Depth = 0;   // bits a pixel, as the header tells them
    ImageFileType ImageType = ImageFileType::Unknown;
    int Orientation = 1;    // a camera's mark, 1 to 8 as Exif numbers them; 1 is stored upright
    bool IsDouble = false;  // a PNG file of 144 dots an inch: for sharp screens, and shown in half its size

    // Changes nothing for a missing file. Raises an error for one that cannot be read.
    void ReadImageInfo(const std::string& path);
};

// The megabytes that the pixels of a picture file may take, at four bytes each. Today's photographs fit in; a small
// file can claim any size.
int mostMegabytes(long long fileSize);
