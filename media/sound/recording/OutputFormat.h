// The formats that a recording can be stored in.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct OutputFormat {
    enum Kind : std::uint16_t { Pcm = 1, MpegLayer3 = 0x55 };

    Kind wFormatTag = Pcm;
    int nChannels = 0;
    int nSamplesPerSec = 0;
    int nAvgBytesPerSec = 0;
    int nBlockAlign = 0;
    int wBitsPerSample = 0;
    std::string FormatTag;  // "PCM"
    std::string FormatID;   // "44.1 kHz 16 Bit Stereo"

    std::string caption() const { return FormatTag + " - " + FormatID; }
    // All of a WAVE file that stands before so many bytes of sound.
    std::string header(std::uint32_t dataLength) const;
    // In capitals, with its point; "" for a tag that has none.
    std::string extension() const;

    bool operator==(const OutputFormat&) const = default;
};

OutputFormat pcmFormat(int samplerate, int channels, int bits = 16);
// Only what browsers play.
const std::vector<OutputFormat>& offeredFormats();
