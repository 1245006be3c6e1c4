#include "media/sound/recording/AudioSettings.h"

#include "common/Reporter.h"
#include "platform/Numbers.h"
#include "platform/Text.h"
#include "platform/files/Settings.h"

void modTools::gAudioStudio_GetSettings() {
    reported("modTools", "gAudioStudio_GetSettings", [] {
        const auto stored = [](const char* name) { return settings::read("Audio", name); };
        gstAudioInputDevice = stored("InputDevice");
        gstAudioInputSource = stored("InputSource");
        gstAudioInputVolume = std::to_string(number::toInteger(number::parse(stored("InputVolume")).value_or(60)));
        gstAudioOutputSampleRate = stored("OutputSampleRate");
        gbAudioOutputStereo = text::trim(stored("OutputStereo")) != "N";
        gstAudioOutputFormat = stored("OutputFormat");
    });
}
