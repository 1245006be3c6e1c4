// The way of the sound from a device through the effects into a file, for the windows that record.
#pragma once

#include <functional>
#include <span>
#include <string>

#include "media/sound/effects/EffectsChain.h"
#include "media/sound/recording/EncoderWAV.h"
#include "media/sound/recording/WaveInRecorder.h"

// Tells the user of what fails, once, and is idle by then.
class Recording {
  public:
    explicit Recording(SoundInput& input);

    WaveInRecorder clsRecorder;
    EncoderWAV objEncoder;
    clsDSP objDSP;
    // A take has ended, for whatever reason, and its file is complete.
    std::function<void()> ended;

    bool isRunning() const { return clsRecorder.IsRecording(); }
    // In the encoder's format. After a failure an older file is as it was, and no new one is there.
    [[nodiscard]] bool start(const std::string& path, int samplerate, int channels);
    // To be called often while it runs.
    void advance();
    // What is heard during a pause is dropped.
    void setPaused(bool paused);
    void stop();

    long long lngRecordedMs() const { return recordedMs_; }  // 0 when idle; `ended` still sees the whole length
    // The last buffer, after the effects.
    std::span<const std::int16_t> intCaptured() const { return captured_; }

  private:
    void clsRecorder_GotData(std::span<const std::int16_t> intBuffer, int lngLen);
    void finish(bool deviceWasLost);

    std::vector<std::int16_t> captured_;
    long long recordedMs_ = 0;
    bool isPaused_ = false;
    bool writeFailed_ = false;
};

// The box of the recording windows: an exclamation mark under the program's title.
void showRecordingWarning(const std::string& text);
