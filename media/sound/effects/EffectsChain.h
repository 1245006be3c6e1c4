// The effects that a recording can pass: amplifier, echo, phase shift and equalizer, in this order.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "media/sound/effects/IIRFilter.h"

enum DSPEffects { DSP_ECHO = 1, DSP_PHASE_SHIFT = 2, DSP_AMPLIFY = 4, DSP_EQUALIZER = 8 };

// Buffers that follow each other are one stream, and so are the two channels of a buffer.
class clsDSP {
  public:
    static constexpr int kHighestRate = 96000;

    int EffectsUsed = 0;  // DSPEffects
    int AmplifyDB = 3;

    // Nothing is processed until both are set. A value out of range raises error 32000, here and for the bands.
    int samplerate() const { return samplerate_; }
    int Channels() const { return channels_; }
    void setSamplerate(int lngSR);
    void setChannels(int intCh);

    int EchoLength() const { return echo_.length; }  // milliseconds
    float EchoAmp() const { return echo_.amplitude; }
    void setEchoLength(int lngMS);
    void setEchoAmp(float sngAmp);  // 0.9 at most

    float PhaseShiftDry() const { return phaser_.dry; }
    float PhaseShiftWet() const { return phaser_.wet; }
    float PhaseShiftFeedback() const { return phaser_.feedback; }
    float PhaseShiftSweepRate() const { return phaser_.sweepRate; }    // sweeps in a second
    float PhaseShiftSweepRange() const { return phaser_.sweepRange; }  // octaves
    float PhaseShiftFrequency() const { return phaser_.frequency; }    // the lowest of the sweep
    void setPhaseShiftDry(float value) { setPhaser(phaser_.dry, value); }
    void setPhaseShiftWet(float value) { setPhaser(phaser_.wet, value); }
    void setPhaseShiftFeedback(float value) { setPhaser(phaser_.feedback, value); }
    void setPhaseShiftSweepRate(float value) { setPhaser(phaser_.sweepRate, value); }
    void setPhaseShiftSweepRange(float value) { setPhaser(phaser_.sweepRange, value); }
    void setPhaseShiftFrequency(float value) { setPhaser(phaser_.frequency, value); }

    // Bands count from 0.
    int EqualizerBands() const { return static_cast<int>(bands_.size()); }
    int EqualizerBandFrequency(int Index) const;
    float EqualizerBandGainDB(int Index) const { return bands_.at(Index).gain; }
    void setEqualizerBands(int lngBands);
    void setEqualizerBandGainDB(int Index, float gain_db);

    void ProcessSamples(std::span<std::int16_t> intSamples);

  private:
    struct Echo {
        int length = 100;
        float amplitude = 0.4f;
        std::vector<std::int16_t> line;
        std::size_t position = 0;

        void rebuild(int samplerate);
        void process(std::span<std::int16_t> samples);
    };
    struct Phaser {
        struct Stage {
            float in = 0, out = 0;  // the previous ones
        };
        float dry = 1, wet = 1, feedback = 0.5f, sweepRate = 1, sweepRange = 4, frequency = 100;
        float sweep = 0, lowest = 0, highest = 0, upwards = 0, factor = 0;
        std::array<Stage, 4> stages;

        void rebuild(int samplerate);
        void process(std::span<std::int16_t> samples);
    };
    struct Band {
        float gain = 0;
        IIRFilter filter;
    };

    void setPhaser(float& setting, float value);
    void rebuildEqualizer();
    void rebuildAll();

    int samplerate_ = 0;
    int channels_ = 0;
    Echo echo_;
    Phaser phaser_;
    std::vector<Band> bands_ = std::vector<Band>(7);
};
