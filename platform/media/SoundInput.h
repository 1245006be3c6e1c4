// Where sound comes in: the machine's recording devices, and the samples of one of them. A test has a scripted one.
#pragma once

#include <string>
#include <vector>

enum class LineType {
    None = 0,
    Other = 0x1000,
    LineInput = 0x1002,
    Microphone = 0x1003,
    CompactDisc = 0x1005,
    Speaker = 0x1007,
    Analogue = 0x100A
};

struct InputPort {
    std::string id;
    std::string name;  // for the user
    LineType type = LineType::Other;
};

struct InputDevice {
    static constexpr int kFullVolume = 65536;

    std::string id;
    std::string name;
    std::vector<int> volumes;  // of each channel; may be more than full
    std::vector<InputPort> ports;
    int activePort = -1;
};

class SoundInput {
  public:
    virtual ~SoundInput() = default;

    [[nodiscard]] virtual std::vector<InputDevice> devices() = 0;
    [[nodiscard]] virtual bool setPort(const std::string& device, const std::string& port) = 0;
    virtual void setVolumes(const std::string& device, const std::vector<int>& volumes) = 0;

    // True once the device runs. "" is the machine's own choice.
    [[nodiscard]] virtual bool start(const std::string& device, int samplerate, int channels) = 0;
    // Appends what has come, without waiting: 16-bit samples, cut anywhere. False when the device is lost.
    [[nodiscard]] virtual bool read(std::string& bytes) = 0;
    // Appends all that was heard up to now.
    virtual void stop(std::string& bytes) = 0;
};
