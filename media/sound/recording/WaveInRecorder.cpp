#include "media/sound/recording/WaveInRecorder.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace {

int loudestOf(const InputDevice& device) {
    return device.volumes.empty() ? 0 : std::ranges::max(device.volumes);
}

}  // namespace

WaveInRecorder::~WaveInRecorder() {
    GotData = nullptr;  // its owner may be half gone
    StopRecord();
}

// --- Recording -----------------------------------------------------------------------------------------------------

bool WaveInRecorder::StartRecord(int samplerate, int Channels) {
    if (isRecording_ || isDelivering_ || Channels < 1 || BufferCount < 1 || BufferSize < 2 * Channels) return false;
    frameSize_ = 2 * static_cast<std::size_t>(Channels);
    bufferSize_ = BufferSize - BufferSize % frameSize_;
    buffers_.assign(BufferCount, std::vector<std::int16_t>(BufferSize / 2));
    heard_.clear();
    isRecording_ = input_.start(mixer_.id, samplerate, Channels);
    return isRecording_;
}

bool WaveInRecorder::Poll() {
    if (!isRecording_ || isDelivering_) return true;
    const bool isThere = input_.read(heard_);
    deliver(bufferSize_);
    return isThere;
}

void WaveInRecorder::HandOverRest() {
    static_cast<void>(Poll());  // the next one tells of a lost device again
    deliver(frameSize_);
}

bool WaveInRecorder::StopRecord() {
    if (!isRecording_) return true;
    input_.stop(heard_);
    deliver(frameSize_);
    isRecording_ = false;
    return true;
}

void WaveInRecorder::deliver(std::size_t least) {
    if (isDelivering_) return;
    struct Delivery {
        WaveInRecorder& recorder;
        std::size_t done = 0;
        ~Delivery() {  // also when a handler raises an error
            recorder.heard_.erase(0, done);
            recorder.isDelivering_ = false;
        }
    } delivery{*this};
    isDelivering_ = true;
    while (isRecording_ && heard_.size() - delivery.done >= least) {
        const std::size_t length = std::min(bufferSize_, (heard_.size() - delivery.done) / frameSize_ * frameSize_);
        std::vector<std::int16_t>& buffer = buffers_[nextBuffer_++ % buffers_.size()];
        std::memcpy(buffer.data(), heard_.data() + delivery.done, length);
        delivery.done += length;
        if (GotData) GotData(buffer, static_cast<int>(length));
    }
}

// --- Devices and their lines ---------------------------------------------------------------------------------------

const std::vector<InputDevice>& WaveInRecorder::devices() const {
    if (!devices_) devices_ = input_.devices();
    return *devices_;
}

std::string WaveInRecorder::DeviceName(int Index) const {
    return Index >= 0 && Index < DeviceCount() ? devices()[Index].name : "";
}

bool WaveInRecorder::SelectDevice(int Index) {
    if (Index < 0 || Index >= DeviceCount()) return false;
    mixer_ = {};
    volume_ = 0;
    selectedDevice_ = openMixer(devices()[Index].id) ? Index : -1;
    return selectedDevice_ == Index;
}

// Asks anew: the device may be gone, and each port has a volume of its own.
bool WaveInRecorder::openMixer(std::string id) {
    const std::vector<InputDevice> present = input_.devices();
    const auto device = std::ranges::find(present, id, &InputDevice::id);
    if (device == present.end()) return false;
    mixer_ = *device;
    if (mixer_.ports.empty()) {
        mixer_.ports.push_back({.name = mixer_.name, .type = LineType::Microphone});
        mixer_.activePort = 0;
    }
    const double share = std::min(1.0, static_cast<double>(loudestOf(mixer_)) / InputDevice::kFullVolume);
    volume_ = static_cast<int>(std::lround(share * kFullVolume));
    return true;
}

LineType WaveInRecorder::MixerLineType(int Index) const {
    const int line = Index == -1 ? SelectedMixerLine() : Index;
    return hasLine(line) ? mixer_.ports[line].type : LineType::None;
}

bool WaveInRecorder::SelectMixerLine(int Index) {
    if (!hasLine(Index)) return false;
    return Index == mixer_.activePort || (input_.setPort(mixer_.id, mixer_.ports[Index].id) && openMixer(mixer_.id));
}

// From the volumes as they were read, so that the balance survives a way down to silence and up again.
void WaveInRecorder::setMixerLineVolume(int Volume) {
    if (selectedDevice_ < 0) return;
    volume_ = std::clamp(Volume, 0, kFullVolume);
    const double wanted = static_cast<double>(volume_) / kFullVolume * InputDevice::kFullVolume;
    const int loudest = loudestOf(mixer_);
    std::vector<int> volumes = mixer_.volumes;
    for (int& volume : volumes)
        volume = static_cast<int>(std::lround(loudest > 0 ? wanted * volume / loudest : wanted));
    input_.setVolumes(mixer_.id, volumes);
}
