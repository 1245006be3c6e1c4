// Which sounds and videos every browser plays, and how ffmpeg is to make them of the others.
#pragma once

#include <string>

#include "platform/media/Converter.h"

namespace converter {

// H.264 and AAC in MP4, of a source with a picture. A track that is such already is kept as it is.
Arguments webVideoRecipe(const Facts& source);
// MP3, of a source with a sound.
Arguments webSoundRecipe(const Facts& source);

// Whether it is a WAV file in a coding that browsers lack, such as ADPCM or GSM.
bool isUnplayableWav(const std::string& path);
// Whether it has an index, and ends where its last part says.
bool isWholeMp4(const std::string& path);

}  // namespace converter
