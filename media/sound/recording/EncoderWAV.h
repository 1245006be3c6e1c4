// Writes a recording into a file in the chosen format. After every buffer the file can be played as it is.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "media/sound/recording/Encoder.h"
#include "media/sound/recording/OutputFormat.h"
#include "platform/files/GrowingFile.h"

class SoundConverter;

class EncoderWAV : public Encoder {
  public:
    // Asks the user; nothing after Cancel.
    using Chooser = std::function<std::optional<OutputFormat>(const std::vector<OutputFormat>& offered,
                                                              const OutputFormat& present, const std::string& title)>;

    // A WAVE file ends as on a full disk before its header could not tell its length any more.
    explicit EncoderWAV(long long longestWave = 0xFFFFFFFF);
    ~EncoderWAV() override;

    bool WriteHeader() const { return writeHeader_; }
    // Raises error 90 while a file is open.
    void setWriteHeader(bool writeHeader);

    // A change takes effect at the next EncoderInit.
    const OutputFormat& format() const { return format_; }
    const std::string& FormatTag() const { return format_.FormatTag; }
    const std::string& FormatID() const { return format_.FormatID; }
    void SetFormat(OutputFormat format) { format_ = std::move(format); }
    void SetPCMFormat(int samplerate, int Channels, const std::string& FormatID, const std::string& FormatTag);
    EncoderResult SelectFormat(int samplerate, int Channels, const Chooser& chooser, const std::string& Title);

    std::string Description() const override { return "Wave ACM Encoder"; }
    std::string Extension() const override { return "wav"; }
    EncoderResult EncoderInit(int samplerate, int Channels, const std::string& output) override;
    EncoderResult Encode(std::string_view buffer, int& buffer_used) override;
    EncoderResult EncoderClose() override;
    int EncoderMetrics(int Info) const override;

    // Of the open file; 0 without one.
    long long fileSize() const { return file_ ? file_->size() : 0; }

  private:
    [[nodiscard]] bool writeConverted();

    long long longestWave_;
    bool writeHeader_ = true;
    OutputFormat format_ = pcmFormat(44100, 2);

    OutputFormat source_, target_;  // of the open file
    std::unique_ptr<SoundConverter> converter_;
    std::optional<files::GrowingFile> file_;
    int headerLength_ = 0;
    std::vector<std::int16_t> samples_;  // room for a second and a frame
    std::size_t leftOver_ = 0;           // bytes at its start that made no whole frame
    std::string converted_;
};
