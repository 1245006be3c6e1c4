#include "media/sound/effects/EffectsChain.h"

#include <numbers>

#include "media/sound/effects/Samples.h"
#include "platform/Errors.h"
#include "platform/Numbers.h"

namespace {

constexpr double kLowestBand = 80;  // hertz

int checked(int value, int highest, const char* complaint) {
    if (value < 1 || value > highest) throw RuntimeError(32000, complaint);
    return value;
}

}  // namespace

void clsDSP::setSamplerate(int lngSR) {
    samplerate_ = checked(lngSR, kHighestRate, "invalid samplerate");
    rebuildAll();
}

void clsDSP::setChannels(int intCh) {
    channels_ = checked(intCh, 2, "invalid channels");
    rebuildAll();
}

void clsDSP::rebuildAll() {
    if (samplerate_ == 0 || channels_ == 0) return;
    echo_.rebuild(samplerate_);
    phaser_.rebuild(samplerate_);
    rebuildEqualizer();
}

void clsDSP::ProcessSamples(std::span<std::int16_t> intSamples) {
    if (samplerate_ == 0 || channels_ == 0) return;
    if (EffectsUsed & DSP_AMPLIFY) {
        const float factor = std::pow(10.0f, static_cast<float>(AmplifyDB) / 20);
        for (std::int16_t& sample : intSamples) sample = toSample(factor * sample);
    }
    if (EffectsUsed & DSP_ECHO) echo_.process(intSamples);
    if (EffectsUsed & DSP_PHASE_SHIFT) phaser_.process(intSamples);
    if (EffectsUsed & DSP_EQUALIZER) {
        for (Band& band : bands_) band.filter.ProcessSamples_16bit(intSamples);
    }
}

// --- Echo ----------------------------------------------------------------------------------------------------------

void clsDSP::setEchoLength(int lngMS) {
    echo_.length = lngMS;
    echo_.rebuild(samplerate_);
}

void clsDSP::setEchoAmp(float sngAmp) {
    echo_.amplitude = std::min(sngAmp, 0.9f);
    echo_.rebuild(samplerate_);
}

void clsDSP::Echo::rebuild(int samplerate) {
    line.assign(std::max(1, number::toLong(samplerate / 1000.0 * length)), 0);
    position = 0;
}

void clsDSP::Echo::process(std::span<std::int16_t> samples) {
    for (std::int16_t& sample : samples) {
        sample = toSample(static_cast<float>(sample + line[position]));
        line[position] = toSample(sample * amplitude);
        position = (position + 1) % line.size();
    }
}

// --- Phase shift ---------------------------------------------------------------------------------------------------

void clsDSP::setPhaser(float& setting, float value) {
    setting = value;
    if (samplerate_ != 0) phaser_.rebuild(samplerate_);
}

void clsDSP::Phaser::rebuild(int samplerate) {
    const double range = std::pow(2.0, sweepRange);
    sweep = lowest = static_cast<float>(std::numbers::pi * frequency / samplerate);
    highest = static_cast<float>(lowest * range);
    factor = upwards = static_cast<float>(std::pow(range, 2.0 * sweepRate / samplerate));
}

void clsDSP::Phaser::process(std::span<std::int16_t> samples) {
    for (std::int16_t& sample : samples) {
        const float x = sample / kFullScale, c = (1 - sweep) / (1 + sweep);
        float value = x + feedback * stages.back().out;
        for (Stage& stage : stages) {
            stage = {.in = value, .out = c * (value + stage.out) - stage.in};
            value = stage.out;
        }
        // A frequency below 0 makes the stages run away; they would stay silent under every later setting.
        if (!std::isfinite(value)) stages = {};
        sample = toSample((value * wet + x * dry) * kFullScale);
        sweep *= factor;
        if (sweep > highest) {
            factor = 1 / upwards;
        } else if (sweep < lowest) {
            factor = upwards;
        }
    }
}

// --- Equalizer -----------------------------------------------------------------------------------------------------

int clsDSP::EqualizerBandFrequency(int Index) const {
    return number::toLong(bands_.at(Index).filter.Frequency());
}

void clsDSP::setEqualizerBands(int lngBands) {
    bands_.assign(checked(lngBands, 10, "Out Of Bounds!"), {});
    rebuildEqualizer();
}

void clsDSP::setEqualizerBandGainDB(int Index, float gain_db) {
    bands_.at(Index).gain = gain_db;
    rebuildEqualizer();
}

void clsDSP::rebuildEqualizer() {
    if (samplerate_ == 0) return;
    const double ratio = number::rounded(samplerate_ / 3.0) / kLowestBand;
    const auto bandwidth = static_cast<float>(std::log(ratio) / 4);
    const double steps = std::max(EqualizerBands() - 1, 1);
    for (int i = 0; i < EqualizerBands(); ++i) {
        Band& band = bands_[i];
        const auto centre = static_cast<float>(kLowestBand * std::pow(ratio, i / steps));
        band.filter.CreateBiquadIIR(IIRFilter::Type::Peaking, band.gain, centre, static_cast<float>(samplerate_),
                                    bandwidth);
        band.filter.Enabled = ratio > 1;  // a lower rate has no room for bands
    }
}
