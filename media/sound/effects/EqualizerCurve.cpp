#include "media/sound/effects/EqualizerCurve.h"

#include <cmath>
#include <numbers>

#include "media/sound/meters/Levels.h"

namespace {

constexpr int kStepsOfPixel = 5;
constexpr Long kLoud = modColour::rgb(188, 34, 1), kSoft = modColour::rgb(0, 204, 0);

}  // namespace

std::string bandLabel(int frequency) {
    return frequency <= 1000 ? std::to_string(frequency) + " Hz" : std::to_string(frequency / 1000) + " kHz";
}

EqualizerCurve::EqualizerCurve(const clsDSP& chain, int width, int height) {
    const int spacing = number::toLong((width - 10.0) / chain.EqualizerBands());
    const double middle = height / 2.0;
    for (int band = 0; band < chain.EqualizerBands(); ++band) {
        const double gain = number::rounded(chain.EqualizerBandGainDB(band));
        arrEqPoints.push_back({spacing * (band + 1) - 4.0, middle - gain / kLargestGain * middle});
    }
    const int steps = kStepsOfPixel * spacing;
    for (std::size_t band = 1; band < arrEqPoints.size() && steps > 0; ++band) {
        const EqPoint from = arrEqPoints[band - 1], to = arrEqPoints[band];
        for (int step = 0; step <= steps; ++step) {
            const double share = (1 - std::cos(std::numbers::pi * step / steps)) / 2;
            const double y = number::rounded(from.dblY + share * (to.dblY - from.dblY) - 0.5);
            line.push_back({from.dblX + static_cast<double>(step) / kStepsOfPixel, y,
                            modDraw::GradientColor(static_cast<float>(height), static_cast<float>(y), kLoud,
                                                   modDraw::kAmber, kSoft)});
        }
    }
}
