// What there is to draw of a buffer of sound: its trace, and the bars of its spectrum.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "media/sound/meters/Fourier.h"

// The height of the trace at x = 0, 1, 2 …, in pixels from the top. It starts and ends on the middle line.
std::vector<double> traceOf(std::span<const std::int16_t> data, int width, int height);

class Spectrum {
  public:
    Spectrum();
    // The bars sink a little and jump up to new peaks. False, and no change, for fewer than 1024 values.
    [[nodiscard]] bool take(std::span<const std::int16_t> samples);
    // From 0 to 1, the low tones first.
    const std::array<double, 22>& bars() const { return bars_; }

  private:
    clsFourier fourier_;
    std::array<double, 22> bars_{};
};
