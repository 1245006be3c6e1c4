// Turns a stream of 16-bit samples into another rate, another number of channels, and into PCM or MP3.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct lame_global_struct;
struct soxr;

class SoundConverter {
  public:
    struct Stream {
        int rate = 0;
        int channels = 0;
    };
    enum class Coding { Pcm8, Pcm16, Mp3 };

    // Null when there is no such conversion. Only MP3 has a bit rate, which is constant.
    [[nodiscard]] static std::unique_ptr<SoundConverter> open(Stream from, Stream to, Coding coding, int kilobits);
    ~SoundConverter();

    // Whole frames, the channels in turn. Appends what is ready: a part of the sound stays inside until `finish`.
    [[nodiscard]] bool convert(std::span<const std::int16_t> samples, std::string& bytes);
    [[nodiscard]] bool finish(std::string& bytes);

  private:
    SoundConverter(Stream from, Stream to, Coding coding);
    bool openResampler();
    bool openMp3(int kilobits);
    // Without samples (null), it takes out what the resampler still holds.
    bool resample(const std::int16_t* samples, std::size_t frames, std::string& bytes);
    bool code(std::span<const std::int16_t> samples, std::string& bytes);
    bool appendMp3(int length, std::string& bytes) const;

    Stream from_, to_;
    Coding coding_;
    soxr* resampler_ = nullptr;  // none between equal rates: those samples pass untouched
    lame_global_struct* mp3_ = nullptr;
    std::vector<std::int16_t> resampled_, mixed_;
    std::vector<unsigned char> mp3Bytes_;
};
