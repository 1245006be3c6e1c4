// How loud the sound is, smoothed for a meter, and the colour that tells it.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "catalogue/Colours.h"

namespace modDraw {

inline constexpr Long kAmber = modColour::rgb(225, 168, 34);

// `first` at position 0, `middle` at half of the total, `last` at the total.
Long GradientColor(float total, float position, Long first, Long middle, Long last);

}  // namespace modDraw

// Keeps the last few readings.
class clsSmooth {
  public:
    void SmoothNew(int Size);
    void SmoothAdd(float sample);
    // Their mean; 0 without any.
    float SmoothGetMax() const;

  private:
    std::size_t size_ = 1;
    std::size_t position_ = 0;
    std::vector<float> readings_;
};

class Levels {
  public:
    Levels();
    // Of the left and the right channel after one more look at a buffer, from 0 to 1. Mono has the same on both.
    std::array<float, 2> after(std::span<const std::int16_t> samples, bool stereo);

  private:
    std::array<clsSmooth, 2> smoothers_;
};
