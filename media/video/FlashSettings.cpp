#include "media/video/FlashSettings.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/Numbers.h"
#include "platform/Text.h"

namespace {

struct Field {
    const char* label;
    int FlashConvertSettings::*value;
    int most = std::numeric_limits<Long>::max();
};
constexpr Field kFields[] = {{"Frame Rate", &FlashConvertSettings::lngFrameRate},
                             {"Start Frame", &FlashConvertSettings::lngStartFrame},
                             {"End Frame", &FlashConvertSettings::lngEndFrame},
                             {"Error Retry", &FlashConvertSettings::lngErrorRetry, std::numeric_limits<Integer>::max()},
                             {"Height", &FlashConvertSettings::lngHeight},
                             {"Width", &FlashConvertSettings::lngWidth}};

// The warning, or "" when the value was stored.
std::string EnteredCorrectly_Check(const std::string& entry, const Field& field, FlashConvertSettings& settings) {
    if (text::isBlank(entry)) return std::string("Please enter a valid ") + field.label + ".";
    const std::optional<double> value = number::parse(entry);
    if (!value || *value < 0 || *value > field.most) return std::string("Invalid ") + field.label + ".";
    settings.*field.value = number::toLong(*value);
    return {};
}

}  // namespace

long long framesToWrite(const FlashConvertSettings& settings, const Movie& movie) {
    const double seconds = movie.secondsTo(settings.lngEndFrame - settings.lngStartFrame);
    return std::max(1LL, std::llround(seconds * settings.lngFrameRate));
}

std::variant<FlashConvertSettings, RefusedEntry> checkFlashEntries(const FlashEntries& entries, const Movie& movie) {
    FlashConvertSettings settings;
    for (std::size_t at = 0; at < entries.size(); ++at) {
        const std::string warning = EnteredCorrectly_Check(entries[at], kFields[at], settings);
        if (!warning.empty()) return RefusedEntry{static_cast<FlashField>(at), warning};
    }
    settings.lngEndFrame = std::min(settings.lngEndFrame, movie.frames());
    const int frames = settings.lngEndFrame - settings.lngStartFrame;
    if (frames <= 0) return RefusedEntry{FlashField::StartFrame, "Incorrect frame sequence."};
    if (frames > kMostFlashFrames || framesToWrite(settings, movie) > kMostFlashFrames) {
        return RefusedEntry{FlashField::StartFrame, "SWF can only handle a video with less than " +
                                                        std::to_string(kMostFlashFrames) + " Frames."};
    }
    return settings;
}
