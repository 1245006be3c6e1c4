// The picture of the equalizer's bands: their labels, and the curve through their gains.
#pragma once

#include <string>
#include <vector>

#include "media/sound/effects/EffectsChain.h"
#include "platform/Numbers.h"

inline constexpr int kLargestGain = 12;  // dB, up and down

// "170 Hz", "7 kHz"
std::string bandLabel(int frequency);

// Pixels. The largest gain lies at the top edge.
struct EqPoint {
    double dblX = 0, dblY = 0;
    Long colour = 0;  // of the line that leads to it
};
struct EqualizerCurve {
    EqualizerCurve(const clsDSP& chain, int width, int height);

    std::vector<EqPoint> arrEqPoints;  // one for each band
    std::vector<EqPoint> line;         // from the first of them to the last
};
