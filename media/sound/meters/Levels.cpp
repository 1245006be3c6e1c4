#include "media/sound/meters/Levels.h"

#include <algorithm>
#include <numeric>

Long modDraw::GradientColor(float total, float position, Long first, Long middle, Long last) {
    const double half = total / 2.0;
    if (half <= 0) return first;
    const bool isEarly = position < half;
    const auto component = [&](int shift) {
        const int from = (isEarly ? first : middle) >> shift & 0xFF, to = (isEarly ? middle : last) >> shift & 0xFF;
        return number::toLong(
            std::clamp(from + (to - from) / half * (isEarly ? position : position - half), 0.0, 255.0));
    };
    return modColour::rgb(component(0), component(8), component(16));
}

void clsSmooth::SmoothNew(int Size) {
    size_ = std::max(Size, 1);
    position_ = 0;
    readings_.clear();
}

void clsSmooth::SmoothAdd(float sample) {
    if (readings_.size() < size_) readings_.emplace_back();
    readings_[position_] = sample;
    position_ = (position_ + 1) % size_;
}

float clsSmooth::SmoothGetMax() const {
    if (readings_.empty()) return 0;
    return std::accumulate(readings_.begin(), readings_.end(), 0.0f) / static_cast<float>(readings_.size());
}

Levels::Levels() {
    for (clsSmooth& smoother : smoothers_) smoother.SmoothNew(3);
}

std::array<float, 2> Levels::after(std::span<const std::int16_t> samples, bool stereo) {
    std::array<int, 2> peaks{1, 1};
    for (std::size_t i = 0; i < samples.size(); ++i) peaks[i % 2] = std::max(peaks[i % 2], std::abs(samples[i]));
    if (!stereo) peaks.fill(std::max(peaks[0], peaks[1]));
    std::array<float, 2> levels{};
    for (const int channel : {0, 1}) {
        smoothers_[channel].SmoothAdd(static_cast<float>(peaks[channel]));
        levels[channel] = smoothers_[channel].SmoothGetMax() / 32768;
    }
    return levels;
}
