// Recording devices without a sound server: the test says what there is and what is heard.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <string>
#include <utility>
#include <vector>

#include "platform/media/SoundInput.h"

using Samples = std::vector<std::int16_t>;

inline std::string bytesOf(const Samples& samples) {
    return {reinterpret_cast<const char*>(samples.data()), 2 * samples.size()};
}

// Of 440 Hz and half the full scale, in every channel.
inline std::string tone(double seconds, int samplerate, int channels = 1) {
    Samples samples;
    for (int frame = 0; frame < seconds * samplerate; ++frame) {
        const double value = 16384 * std::sin(2 * std::numbers::pi * 440 * frame / samplerate);
        samples.insert(samples.end(), channels, static_cast<std::int16_t>(std::lround(value)));
    }
    return bytesOf(samples);
}

class ScriptedInput : public SoundInput {
  public:
    std::vector<InputDevice> present{{.id = "usb", .name = "Headset", .volumes = {32768}}};
    bool obeys = true;  // switches ports, and starts
    bool isLost = false;
    std::string heard;  // and not read yet
    // What it was asked for.
    bool isRunning = false;
    std::string started;  // "<device> <rate> <channels>"

    std::vector<InputDevice> devices() override { return present; }
    bool setPort(const std::string& id, const std::string& port) override {
        if (!obeys) return false;
        InputDevice& device = *std::ranges::find(present, id, &InputDevice::id);
        device.activePort =
            static_cast<int>(std::ranges::find(device.ports, port, &InputPort::id) - device.ports.begin());
        return true;
    }
    void setVolumes(const std::string& id, const std::vector<int>& volumes) override {
        std::ranges::find(present, id, &InputDevice::id)->volumes = volumes;
    }
    bool start(const std::string& device, int samplerate, int channels) override {
        started = device + " " + std::to_string(samplerate) + " " + std::to_string(channels);
        return isRunning = obeys;
    }
    bool read(std::string& bytes) override {
        bytes += std::exchange(heard, {});
        return !isLost;
    }
    void stop(std::string& bytes) override {
        bytes += std::exchange(heard, {});
        isRunning = false;
    }
};

// A sound card with two lines, of which the second is active, and a right channel half as loud as the left one.
inline InputDevice soundCard() {
    return {.id = "card",
            .name = "Sound card",
            .volumes = {98304, 49152},
            .ports = {{"in", "Line In", LineType::LineInput}, {"mic", "Front Microphone", LineType::Microphone}},
            .activePort = 1};
}
