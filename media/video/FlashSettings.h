// What the user asks of a conversion to Flash, and the checks of it.
#pragma once

#include <array>
#include <string>
#include <variant>

#include "media/video/Movie.h"

inline constexpr int kMostFlashFrames = 16000;

struct FlashConvertSettings {
    int lngFrameRate = 0;
    int lngStartFrame = 0;  // from 0
    int lngEndFrame = 0;    // the first that is left out
    int lngErrorRetry = 0;  // attempts to start the converter
    int lngHeight = 0;
    int lngWidth = 0;

    bool operator==(const FlashConvertSettings&) const = default;
};

// At the chosen rate; one at least.
long long framesToWrite(const FlashConvertSettings& settings, const Movie& movie);

// The studio's fields, in the order of the settings, and what stands in them.
enum class FlashField { FrameRate, StartFrame, EndFrame, ErrorRetry, Height, Width };
using FlashEntries = std::array<std::string, 6>;

struct RefusedEntry {
    FlashField field;
    std::string warning;

    bool operator==(const RefusedEntry&) const = default;
};

// The settings, with an end frame that the movie has, or the first thing that is wrong.
std::variant<FlashConvertSettings, RefusedEntry> checkFlashEntries(const FlashEntries& entries, const Movie& movie);
