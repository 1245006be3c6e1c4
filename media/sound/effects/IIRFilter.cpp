#include "media/sound/effects/IIRFilter.h"

#include <array>
#include <numbers>

#include "media/sound/effects/Samples.h"
#include "platform/Numbers.h"

namespace {

// b0, b1, b2, a0, a1, a2
std::array<double, 6> coefficients(IIRFilter::Type type, double A, double cs, double alpha) {
    switch (type) {
        case IIRFilter::Type::LowPass:
            return {(1 - cs) / 2, 1 - cs, (1 - cs) / 2, 1 + alpha, -2 * cs, 1 - alpha};
        case IIRFilter::Type::HighPass:
            return {(1 + cs) / 2, -(1 + cs), (1 + cs) / 2, 1 + alpha, -2 * cs, 1 - alpha};
        case IIRFilter::Type::BandPass:
            return {alpha, 0, -alpha, 1 + alpha, -2 * cs, 1 - alpha};
        case IIRFilter::Type::Peaking:
            return {1 + alpha * A, -2 * cs, 1 - alpha * A, 1 + alpha / A, -2 * cs, 1 - alpha / A};
    }
    return {1, 0, 0, 1, 0, 0};
}

}  // namespace

void IIRFilter::CreateBiquadIIR(Type IIRType, float dBGain, float freq, float srate, float bandwidth) {
    samplerate_ = number::toLong(srate);
    type_ = IIRType;
    gain_ = dBGain;
    frequency_ = freq;
    bandwidth_ = bandwidth;
    const double w0 = 2 * std::numbers::pi * freq / srate, sn = std::sin(w0);
    const double alpha = sn * std::sinh(std::numbers::ln2 / 2 * bandwidth * w0 / sn);
    const auto [b0, b1, b2, a0, a1, a2] = coefficients(IIRType, std::pow(10.0, dBGain / 40.0), std::cos(w0), alpha);
    b0_ = static_cast<float>(b0 / a0);
    b1_ = static_cast<float>(b1 / a0);
    b2_ = static_cast<float>(b2 / a0);
    a1_ = static_cast<float>(a1 / a0);
    a2_ = static_cast<float>(a2 / a0);
    x1_ = x2_ = y1_ = y2_ = 0;
}

void IIRFilter::ProcessSamples_8bit(std::span<std::uint8_t> btSamples) {
    if (!Enabled) return;
    for (std::uint8_t& sample : btSamples) {
        const float y = filter(static_cast<float>(sample - 128) / 127);
        sample = y > 1 ? 255 : y < -1 ? 0 : static_cast<std::uint8_t>(toSample(y * 127 + 128));
    }
}

void IIRFilter::ProcessSamples_16bit(std::span<std::int16_t> intSamples) {
    if (!Enabled) return;
    for (std::int16_t& sample : intSamples) {
        const float y = filter(sample / kFullScale);
        sample = toSample(y < -1 ? -32768 : y * kFullScale);
    }
}

float IIRFilter::filter(float x) {
    const float y = b0_ * x + b1_ * x1_ + b2_ * x2_ - a1_ * y1_ - a2_ * y2_;
    x2_ = x1_;
    x1_ = x;
    y2_ = y1_;
    y1_ = y;
    return y;
}
