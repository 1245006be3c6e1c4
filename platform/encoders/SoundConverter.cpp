#include "platform/encoders/SoundConverter.h"

#include <lame/lame.h>
#include <soxr.h>

#include <algorithm>

namespace {

constexpr std::size_t kFramesAtOnce = 4096;
constexpr std::size_t kMp3Room = kFramesAtOnce * 5 / 4 + 7200;  // the most that LAME may make of them

bool isUsable(SoundConverter::Stream stream) {
    return stream.rate >= 1 && (stream.channels == 1 || stream.channels == 2);
}

}  // namespace

std::unique_ptr<SoundConverter> SoundConverter::open(Stream from, Stream to, Coding coding, int kilobits) {
    if (!isUsable(from) || !isUsable(to)) return nullptr;
    std::unique_ptr<SoundConverter> converter(new SoundConverter(from, to, coding));
    if (from.rate != to.rate && !converter->openResampler()) return nullptr;
    if (coding == Coding::Mp3 && !converter->openMp3(kilobits)) return nullptr;
    return converter;
}

SoundConverter::SoundConverter(Stream from, Stream to, Coding coding)
    : from_(from), to_(to), coding_(coding), resampled_(2 * kFramesAtOnce), mp3Bytes_(kMp3Room) {
    mixed_.reserve(2 * kFramesAtOnce);
}

SoundConverter::~SoundConverter() {
    if (resampler_) soxr_delete(resampler_);
    if (mp3_) lame_close(mp3_);
}

bool SoundConverter::openResampler() {
    soxr_io_spec_t samples = soxr_io_spec(SOXR_INT16_I, SOXR_INT16_I);
    samples.flags |= SOXR_NO_DITHER;  // silence stays silent
    soxr_runtime_spec_t work = soxr_runtime_spec(1);
    work.log2_min_dft_size = 8;  // what it holds back is lost in a crash
    resampler_ = soxr_create(from_.rate, to_.rate, from_.channels, nullptr, &samples, nullptr, &work);
    return resampler_ != nullptr;
}

bool SoundConverter::openMp3(int kilobits) {
    mp3_ = lame_init();
    if (!mp3_) return false;
    lame_set_in_samplerate(mp3_, to_.rate);
    lame_set_out_samplerate(mp3_, to_.rate);
    lame_set_num_channels(mp3_, to_.channels);
    lame_set_mode(mp3_, to_.channels == 1 ? MONO : JOINT_STEREO);
    lame_set_brate(mp3_, kilobits);
    lame_set_bWriteVbrTag(mp3_, 0);  // at a constant rate the size tells the length, also after a crash
    return lame_init_params(mp3_) >= 0;
}

bool SoundConverter::convert(std::span<const std::int16_t> samples, std::string& bytes) {
    while (!samples.empty()) {
        const auto piece = samples.first(std::min(samples.size(), kFramesAtOnce * from_.channels));
        if (!(resampler_ ? resample(piece.data(), piece.size() / from_.channels, bytes) : code(piece, bytes))) {
            return false;
        }
        samples = samples.subspan(piece.size());
    }
    return true;
}

bool SoundConverter::finish(std::string& bytes) {
    if (resampler_ && !resample(nullptr, 0, bytes)) return false;
    return !mp3_ || appendMp3(lame_encode_flush(mp3_, mp3Bytes_.data(), kMp3Room), bytes);
}

bool SoundConverter::resample(const std::int16_t* samples, std::size_t frames, std::string& bytes) {
    for (std::size_t made = 1; frames > 0 || made > 0;) {
        std::size_t used = 0;
        if (soxr_process(resampler_, samples, frames, &used, resampled_.data(), kFramesAtOnce, &made)) return false;
        if (!code(std::span(resampled_).first(made * from_.channels), bytes)) return false;
        samples += used * from_.channels;
        frames -= used;
    }
    return true;
}

bool SoundConverter::code(std::span<const std::int16_t> samples, std::string& bytes) {
    mixed_.clear();
    for (std::size_t frame = 0; frame < samples.size(); frame += from_.channels) {
        const std::int16_t left = samples[frame], right = samples[frame + from_.channels - 1];
        mixed_.push_back(to_.channels == 2 ? left : static_cast<std::int16_t>((left + right) / 2));
        if (to_.channels == 2) mixed_.push_back(right);
    }
    if (coding_ == Coding::Mp3) {
        const int frames = static_cast<int>(mixed_.size()) / to_.channels;
        short* const first = mixed_.data();
        return appendMp3(to_.channels == 2
                             ? lame_encode_buffer_interleaved(mp3_, first, frames, mp3Bytes_.data(), kMp3Room)
                             : lame_encode_buffer(mp3_, first, first, frames, mp3Bytes_.data(), kMp3Room),
                         bytes);
    }
    for (const std::int16_t sample : mixed_) {
        if (coding_ == Coding::Pcm8) {
            bytes += static_cast<char>(std::min((sample + 32768 + 128) >> 8, 255));  // unsigned, silent at 128
        } else {
            bytes += static_cast<char>(sample & 0xFF);
            bytes += static_cast<char>(sample >> 8);
        }
    }
    return true;
}

bool SoundConverter::appendMp3(int length, std::string& bytes) const {
    if (length > 0) bytes.append(reinterpret_cast<const char*>(mp3Bytes_.data()), length);
    return length >= 0;
}
