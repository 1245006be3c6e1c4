// The user's stored wishes for recording. Only the device is applied.
#pragma once

#include <string>

namespace modTools {

inline std::string gstAudioInputDevice;
inline std::string gstAudioInputSource;
inline std::string gstAudioInputVolume;
inline std::string gstAudioOutputSampleRate;
inline bool gbAudioOutputStereo = false;
inline std::string gstAudioOutputFormat;

void gAudioStudio_GetSettings();

}  // namespace modTools
