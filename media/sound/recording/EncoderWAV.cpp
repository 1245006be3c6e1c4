#include "media/sound/recording/EncoderWAV.h"

#include <algorithm>
#include <cstring>

#include "platform/Errors.h"
#include "platform/Numbers.h"
#include "platform/encoders/SoundConverter.h"

namespace {

constexpr int kAlreadyRunning = 90;

std::unique_ptr<SoundConverter> converterFor(int samplerate, int channels, const OutputFormat& format) {
    using Coding = SoundConverter::Coding;
    const bool isMp3 = format.wFormatTag == OutputFormat::MpegLayer3;
    const bool isPcm = format.wFormatTag == OutputFormat::Pcm;
    if (!isMp3 && !(isPcm && (format.wBitsPerSample == 8 || format.wBitsPerSample == 16))) return nullptr;
    const Coding coding = isMp3 ? Coding::Mp3 : format.wBitsPerSample == 8 ? Coding::Pcm8 : Coding::Pcm16;
    return SoundConverter::open({samplerate, channels}, {format.nSamplesPerSec, format.nChannels}, coding,
                                format.nAvgBytesPerSec / 125);
}

}  // namespace

EncoderWAV::EncoderWAV(long long longestWave) : longestWave_(longestWave) {}

EncoderWAV::~EncoderWAV() {
    static_cast<void>(EncoderWAV::EncoderClose());
}

void EncoderWAV::setWriteHeader(bool writeHeader) {
    if (file_) throw RuntimeError(kAlreadyRunning, "Encoder already running!");
    writeHeader_ = writeHeader;
}

void EncoderWAV::SetPCMFormat(int samplerate, int Channels, const std::string& FormatID, const std::string& FormatTag) {
    format_ = pcmFormat(samplerate, Channels);
    const std::string kilohertz = number::toText(number::rounded(samplerate / 100.0) / 10);
    format_.FormatID = !FormatID.empty() ? FormatID : kilohertz + " 16 Bit " + (Channels == 2 ? "stereo" : "mono");
    if (!FormatTag.empty()) format_.FormatTag = FormatTag;
}

EncoderResult EncoderWAV::SelectFormat(int samplerate, int Channels, const Chooser& chooser, const std::string& Title) {
    // Samples that convert into one of the offered formats convert into all.
    if (!converterFor(samplerate, Channels, offeredFormats().front())) return EncoderResult::Cancelled;
    const std::optional<OutputFormat> chosen = chooser(offeredFormats(), format_, Title);
    if (!chosen) return EncoderResult::Cancelled;
    format_ = *chosen;
    return EncoderResult::Success;
}

EncoderResult EncoderWAV::EncoderInit(int samplerate, int Channels, const std::string& output) {
    static_cast<void>(EncoderClose());
    converter_ = converterFor(samplerate, Channels, format_);
    if (!converter_) return EncoderResult::NoConversion;
    source_ = pcmFormat(samplerate, Channels);
    target_ = format_;
    samples_.resize((source_.nAvgBytesPerSec + source_.nBlockAlign) / 2);
    leftOver_ = 0;
    converted_.reserve(2 * static_cast<std::size_t>(target_.nAvgBytesPerSec));
    const std::string header = writeHeader_ ? target_.header(0) : "";
    headerLength_ = static_cast<int>(header.size());
    if (file_.emplace(output, header).isOpen()) return EncoderResult::Success;
    file_.reset();
    converter_.reset();
    return EncoderResult::NoFile;
}

EncoderResult EncoderWAV::Encode(std::string_view buffer, int& buffer_used) {
    buffer_used = 0;
    if (!file_) return EncoderResult::ConversionFailed;
    if (std::ssize(buffer) > source_.nAvgBytesPerSec) return EncoderResult::TooManyBytes;
    char* const bytes = reinterpret_cast<char*>(samples_.data());
    std::ranges::copy(buffer, bytes + leftOver_);
    const std::size_t length = leftOver_ + buffer.size();
    leftOver_ = length % source_.nBlockAlign;
    converted_.clear();
    const bool isConverted = converter_->convert(std::span(samples_).first((length - leftOver_) / 2), converted_);
    std::memmove(bytes, bytes + length - leftOver_, leftOver_);
    if (!isConverted) return EncoderResult::ConversionFailed;
    buffer_used = static_cast<int>(buffer.size());
    return writeConverted() ? EncoderResult::Success : EncoderResult::WriteError;
}

EncoderResult EncoderWAV::EncoderClose() {
    if (!file_) return EncoderResult::NoFile;
    converted_.clear();
    const bool isConverted = converter_->finish(converted_);
    const bool isWritten = writeConverted();
    const bool isClosed = file_->close();
    file_.reset();
    converter_.reset();
    return isConverted && isWritten && isClosed ? EncoderResult::Success : EncoderResult::WriteError;
}

int EncoderWAV::EncoderMetrics(int Info) const {
    if (Info != 0 && Info != 1) return 0;
    if (!file_) return -1;
    return Info == 0 ? source_.nBlockAlign : source_.nAvgBytesPerSec;
}

// The sound comes before the header that tells of it.
bool EncoderWAV::writeConverted() {
    const int block = std::max(target_.nBlockAlign, 1);
    if (!writeHeader_) return file_->append(converted_, block);
    const auto room = static_cast<std::size_t>((longestWave_ - file_->size()) / block * block);
    const bool isWhole =
        file_->append(std::string_view(converted_).substr(0, room), block) && converted_.size() <= room;
    return file_->replaceStart(target_.header(static_cast<std::uint32_t>(file_->size() - headerLength_))) && isWhole;
}
