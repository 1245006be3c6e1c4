#include "media/sound/meters/SoundShapes.h"

#include <algorithm>
#include <numbers>
#include <numeric>

#include "platform/Numbers.h"

namespace {

constexpr int kValues = 1024;
constexpr double kSinking = 0.07;
constexpr double kFullBar = 0.2;  // of the full scale

}  // namespace

std::vector<double> traceOf(std::span<const std::int16_t> data, int width, int height) {
    const double middle = height / 2.0;
    const std::size_t step = std::max(1, number::toLong(static_cast<double>(data.size()) / std::max(width, 1)));
    std::vector<double> trace{middle};
    for (int x = 1; x <= width - 3 && !data.empty(); ++x) {
        const auto values = data.first(std::min(step, data.size()));
        const double mean = std::accumulate(values.begin(), values.end(), 0.0) / static_cast<double>(values.size());
        trace.push_back(std::clamp(mean / 32767, -1.0, 1.0) * (middle - 2) + middle);
        data = data.subspan(values.size());
    }
    trace.insert(trace.end(), 2, middle);
    return trace;
}

Spectrum::Spectrum() {
    fourier_.setNumberOfSamples(kValues);
    fourier_.setWithTimeWindow(true);
}

bool Spectrum::take(std::span<const std::int16_t> samples) {
    if (samples.size() < kValues) return false;
    for (int i = 0; i < kValues; ++i) fourier_.RealIn(i + 1, samples[i]);
    double sum = 0;  // runs on from bar to bar
    for (int bar = 0; bar < std::ssize(bars_); ++bar) {
        for (int index = 5 * bar + 2; index <= 5 * bar + 5; ++index) {
            sum += std::min(fourier_.ComplexOut(index) / 256 / 32767, kFullBar) / kFullBar;
        }
        const double weight = (1 - std::cos(2 * std::numbers::pi * (bar + 3) / 25)) / 2;
        sum = (weight + 1) * sum / 3;
        bars_[bar] = std::clamp(std::max(bars_[bar] - kSinking, sum), 0.0, 1.0);
    }
    return true;
}
