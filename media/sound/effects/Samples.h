// The way from an effect's arithmetic back to a 16-bit sample.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

inline constexpr float kFullScale = 32767;

// Limited, then rounded with halves to even. What an unstable setting has made no number is silence.
inline std::int16_t toSample(float value) {
    if (std::isnan(value)) return 0;
    return static_cast<std::int16_t>(std::nearbyint(std::clamp(value, -32768.0f, 32767.0f)));
}
