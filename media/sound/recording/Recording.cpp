#include "media/sound/recording/Recording.h"

#include <algorithm>

#include "platform/Numbers.h"
#include "platform/Questions.h"

namespace {

constexpr int kUsualBuffer = 10240;

// A buffer that is being filled is lost in a crash, and so is what the encoder holds back, which is most at low rates.
// Where the usual buffer would hold more than a quarter of a second, it holds an eighth.
int bufferSizeFor(int samplerate, int channels) {
    const int frame = 2 * channels;
    return samplerate * frame >= 4 * kUsualBuffer ? kUsualBuffer : std::max(samplerate / 8, 1) * frame;
}

}  // namespace

void showRecordingWarning(const std::string& text) {
    questions::ask({.text = text, .icon = questions::Icon::Warning});
}

Recording::Recording(SoundInput& input) : clsRecorder(input) {
    clsRecorder.GotData = [this](std::span<std::int16_t> buffer, int length) { clsRecorder_GotData(buffer, length); };
}

bool Recording::start(const std::string& path, int samplerate, int channels) {
    if (isRunning()) return false;
    objDSP.setSamplerate(samplerate);
    objDSP.setChannels(channels);
    clsRecorder.BufferSize = bufferSizeFor(samplerate, channels);
    if (!clsRecorder.StartRecord(samplerate, channels)) {
        showRecordingWarning("Could not start recording!");
        return false;
    }
    objEncoder.setWriteHeader(objEncoder.format().wFormatTag != OutputFormat::MpegLayer3);
    // Without a file, what the device has heard meanwhile is dropped.
    isPaused_ = objEncoder.EncoderInit(samplerate, channels, path) != EncoderResult::Success;
    if (isPaused_) {
        clsRecorder.StopRecord();
        showRecordingWarning("Could not initiate the encoder!");
        return false;
    }
    captured_.clear();
    writeFailed_ = false;
    return true;
}

void Recording::advance() {
    if (!isRunning()) return;
    const bool isThere = clsRecorder.Poll();
    if (!isThere || writeFailed_) finish(!isThere);
}

void Recording::setPaused(bool paused) {
    clsRecorder.HandOverRest();
    isPaused_ = paused;
}

void Recording::stop() {
    if (isRunning()) finish(false);
}

void Recording::clsRecorder_GotData(std::span<const std::int16_t> intBuffer, int lngLen) {
    if (isPaused_ || writeFailed_) return;
    captured_.assign(intBuffer.begin(), intBuffer.begin() + lngLen / 2);
    objDSP.ProcessSamples(captured_);
    const int lngBytesPerSec = objEncoder.EncoderMetrics(1);
    recordedMs_ = static_cast<long long>(number::rounded(recordedMs_ + 1000.0 * lngLen / lngBytesPerSec));
    int used = 0;
    const std::string_view bytes(reinterpret_cast<const char*>(captured_.data()), lngLen);
    writeFailed_ = objEncoder.Encode(bytes, used) == EncoderResult::WriteError;
}

void Recording::finish(bool deviceWasLost) {
    const bool hasStopped = clsRecorder.StopRecord();
    const bool isWritten = objEncoder.EncoderClose() == EncoderResult::Success && !writeFailed_;
    if (ended) ended();
    recordedMs_ = 0;
    if (!hasStopped) showRecordingWarning("Could not stop recording!");
    if (deviceWasLost) showRecordingWarning("The recording device was lost.");
    if (!isWritten) showRecordingWarning("Write error (no disk space left?)!");
}
