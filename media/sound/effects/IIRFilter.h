// A biquad filter: one band of the equalizer.
#pragma once

#include <cstdint>
#include <span>

class IIRFilter {
  public:
    enum class Type { LowPass, HighPass, BandPass, Peaking };

    bool Enabled = true;

    Type IIRType() const { return type_; }
    float GainDB() const { return gain_; }  // only for Peaking
    float Frequency() const { return frequency_; }
    float Bandwidth() const { return bandwidth_; }  // octaves
    int samplerate() const { return samplerate_; }
    // Each designs the filter anew, once it has a rate.
    void setGainDB(float gain) { change(gain_, gain); }
    void setFrequency(float frequency) { change(frequency_, frequency); }
    void setBandwidth(float bandwidth) { change(bandwidth_, bandwidth); }
    void setSamplerate(int samplerate) { change(samplerate_, samplerate); }

    // The filter forgets the samples that it has seen.
    void CreateBiquadIIR(Type IIRType, float dBGain, float freq, float srate, float bandwidth);

    void ProcessSamples_8bit(std::span<std::uint8_t> btSamples);
    void ProcessSamples_16bit(std::span<std::int16_t> intSamples);

  private:
    template <class Value>
    void change(Value& setting, Value value) {
        setting = value;
        if (samplerate_ > 0) CreateBiquadIIR(type_, gain_, frequency_, static_cast<float>(samplerate_), bandwidth_);
    }
    float filter(float x);

    Type type_ = Type::LowPass;
    float gain_ = 0, frequency_ = 0, bandwidth_ = 0;
    int samplerate_ = 0;
    float b0_ = 0, b1_ = 0, b2_ = 0, a1_ = 0, a2_ = 0;  // each divided by a0
    float x1_ = 0, x2_ = 0, y1_ = 0, y2_ = 0;
};
