// The pictures, the movies or the sounds of one folder, as the studios list them: plain files that are not hidden, in
// the order of their names' character codes, so capitals come first. A folder that cannot be read has none.
#pragma once

#include <string>

#include "media/FileTypes.h"
#include "media/pictures/PictureSizes.h"
#include "platform/Records.h"

struct ImageFileEntry {
    std::string stFileName;
    int iWidth = 0;  // pixels
    int iHeight = 0;
    ImageFileType stFileExtn = ImageFileType::Jpeg;  // by the name, whatever the file holds

    bool operator==(const ImageFileEntry&) const = default;
};

struct AudioFileEntry {
    std::string stFileName;
    bool bIsWave = false;

    bool operator==(const AudioFileEntry&) const = default;
};

namespace modImageManip {

// A file that is no picture is left out silently; one warning names those that cannot be read.
Records<ImageFileEntry> gImageManip_GetFiles(const std::string& folder);
Records<std::string> gMovieManip_GetFiles(const std::string& folder);
Records<AudioFileEntry> gAudioManip_GetFiles(const std::string& folder);

// By the file's header; 0 by 0 for one that is missing, is no picture, or cannot be read, of which the user is told.
PictureSize gGetImageDimensions(const std::string& path);

}  // namespace modImageManip
