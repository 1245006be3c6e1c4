// Records from one of the machine's devices, and hands the sound to its owner in buffers of a fixed size.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/media/SoundInput.h"

// Devices and lines count from 0. Nothing here shows a box or raises an error.
class WaveInRecorder {
  public:
    static constexpr int kFullVolume = 65535;

    explicit WaveInRecorder(SoundInput& input) : input_(input) {}
    ~WaveInRecorder();

    // The first `lngLen` bytes are new. The buffer may be changed, but not kept.
    std::function<void(std::span<std::int16_t> intBuffer, int lngLen)> GotData;

    bool IsRecording() const { return isRecording_; }
    [[nodiscard]] bool StartRecord(int samplerate, int Channels);
    // Raises GotData for each buffer that has filled; the owner calls it often. False when the device is lost.
    [[nodiscard]] bool Poll();
    // The same, and for the buffer that is being filled.
    void HandOverRest();
    // Hands over the rest, unless a GotData handler is the caller.
    bool StopRecord();

    // For the next StartRecord.
    int BufferCount = 5;
    int BufferSize = 10240;  // bytes

    // The devices are those that were there when this was first asked.
    int DeviceCount() const { return static_cast<int>(devices().size()); }
    std::string DeviceName(int Index) const;
    [[nodiscard]] bool SelectDevice(int Index);
    int SelectedDevice() const { return selectedDevice_; }  // -1 leaves the choice to the machine

    // The lines of the selected device are its ports. One without ports is a single microphone.
    int MixerLineCount() const { return static_cast<int>(mixer_.ports.size()); }
    std::string MixerLineName(int Index) const { return hasLine(Index) ? mixer_.ports[Index].name : ""; }
    LineType MixerLineType(int Index) const;  // -1 stands for the selected line
    [[nodiscard]] bool SelectMixerLine(int Index);
    int SelectedMixerLine() const { return mixer_.activePort < 0 ? MixerLineCount() - 1 : mixer_.activePort; }
    // That of the loudest channel; the others keep their share of it.
    int MixerLineVolume() const { return volume_; }
    void setMixerLineVolume(int Volume);

  private:
    const std::vector<InputDevice>& devices() const;
    bool hasLine(int index) const { return index >= 0 && index < MixerLineCount(); }
    bool openMixer(std::string id);
    // Pieces of at least so many bytes.
    void deliver(std::size_t least);

    SoundInput& input_;
    mutable std::optional<std::vector<InputDevice>> devices_;
    int selectedDevice_ = -1;
    InputDevice mixer_;  // the selected device as it was when its line was chosen
    int volume_ = 0;

    bool isRecording_ = false;
    bool isDelivering_ = false;
    std::size_t frameSize_ = 0, bufferSize_ = 0;
    std::string heard_;  // and not delivered yet
    std::vector<std::vector<std::int16_t>> buffers_;
    std::size_t nextBuffer_ = 0;
};
