// What a recording asks of the one who writes its file.
#pragma once

#include <string>
#include <string_view>

enum class [[nodiscard]] EncoderResult{Success = 0,          NoFile = 2,      NoConversion = 7, TooManyBytes = 8,
                                       ConversionFailed = 9, WriteError = 10, Cancelled = 11};

class Encoder {
  public:
    virtual ~Encoder() = default;

    virtual std::string Description() const = 0;
    virtual std::string Extension() const = 0;

    // For 16-bit samples of this rate. Closes an earlier recording first.
    virtual EncoderResult EncoderInit(int samplerate, int Channels, const std::string& output) = 0;
    // A second of sound at most, cut anywhere.
    virtual EncoderResult Encode(std::string_view buffer, int& buffer_used) = 0;
    virtual EncoderResult EncoderClose() = 0;
    // Of the samples that come in: 0 asks for the bytes of a frame, 1 for those of a second; -1 while no file is open.
    virtual int EncoderMetrics(int Info) const = 0;
};
