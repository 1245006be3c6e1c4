#include "media/sound/recording/OutputFormat.h"

#include "platform/Numbers.h"
#include "platform/Text.h"

namespace {

std::string littleEndian(std::uint64_t value, int length) {
    std::string bytes;
    for (int i = 0; i < length; ++i) bytes += static_cast<char>(value >> 8 * i);
    return bytes;
}

std::string describe(int samplerate, const std::string& quality, int channels) {
    return number::toText(samplerate / 1000.0) + " kHz " + quality + (channels == 2 ? " Stereo" : " Mono");
}

OutputFormat mp3Format(int samplerate, int channels, int kilobits) {
    return {.wFormatTag = OutputFormat::MpegLayer3,
            .nChannels = channels,
            .nSamplesPerSec = samplerate,
            .nAvgBytesPerSec = kilobits * 125,
            .nBlockAlign = 1,
            .FormatTag = "MPEG Layer-3",
            .FormatID = describe(samplerate, std::to_string(kilobits) + " kbit/s", channels)};
}

// What a WAVE file says of MP3 beyond the common fields: MPEG, standard padding, the bytes of a frame, one frame in a
// block, no delay.
std::string mp3Details(const OutputFormat& format) {
    const int samplesOfFrame = format.nSamplesPerSec >= 32000 ? 1152 : 576;
    return littleEndian(1, 2) + littleEndian(0, 4) +
           littleEndian(samplesOfFrame * format.nAvgBytesPerSec / format.nSamplesPerSec, 2) + littleEndian(1, 2) +
           littleEndian(0, 2);
}

}  // namespace

std::string OutputFormat::header(std::uint32_t dataLength) const {
    const std::string details = wFormatTag == MpegLayer3 ? mp3Details(*this) : "";
    const std::string block = littleEndian(wFormatTag, 2) + littleEndian(nChannels, 2) +
                              littleEndian(nSamplesPerSec, 4) + littleEndian(nAvgBytesPerSec, 4) +
                              littleEndian(nBlockAlign, 2) + littleEndian(wBitsPerSample, 2) +
                              littleEndian(details.size(), 2) + details;
    return "RIFF" + littleEndian(20 + block.size() + dataLength, 4) + "WAVEfmt " + littleEndian(block.size(), 4) +
           block + "data" + littleEndian(dataLength, 4);
}

std::string OutputFormat::extension() const {
    const std::string tag = text::upper(FormatTag);
    if (tag == "WAVE" || tag == "PCM" || tag == "MICROSOFT ADPCM" || tag == "IMA ADPCM") return ".WAV";
    if (tag == "MPEG LAYER-3") return ".MP3";
    return tag == "WINDOWS MEDIA AUDIO V1" || tag == "WINDOWS MEDIA AUDIO V2" ? ".WMA" : "";
}

OutputFormat pcmFormat(int samplerate, int channels, int bits) {
    const int frame = channels * bits / 8;
    return {.nChannels = channels,
            .nSamplesPerSec = samplerate,
            .nAvgBytesPerSec = frame * samplerate,
            .nBlockAlign = frame,
            .wBitsPerSample = bits,
            .FormatTag = "PCM",
            .FormatID = describe(samplerate, std::to_string(bits) + " Bit", channels)};
}

const std::vector<OutputFormat>& offeredFormats() {
    static const std::vector<OutputFormat> formats = [] {
        std::vector<OutputFormat> all;
        for (const int samplerate : {8000, 11025, 22050, 44100, 48000}) {
            for (const int channels : {1, 2}) all.push_back(pcmFormat(samplerate, channels));
        }
        all.insert(all.end(), {mp3Format(44100, 2, 128), mp3Format(44100, 1, 64), mp3Format(22050, 1, 32)});
        return all;
    }();
    return formats;
}
