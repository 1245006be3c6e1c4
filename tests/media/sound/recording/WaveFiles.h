// Reads recordings back.
#pragma once

#include <gtest/gtest.h>

#include <cstring>

#include "platform/files/Files.h"
#include "tests/support/Command.h"
#include "tests/support/ScriptedInput.h"

inline constexpr std::size_t kWaveHeader = 46;

// The sound of a PCM file. The two lengths of its header must be right.
inline std::string dataOf(const std::string& path) {
    const std::string file = files::read(path);
    std::uint32_t whole = 0, data = 0;
    std::memcpy(&whole, &file.at(4), 4);
    std::memcpy(&data, &file.at(kWaveHeader - 1) - 3, 4);
    EXPECT_EQ(whole, file.size() - 8);
    EXPECT_EQ(data, file.size() - kWaveHeader);
    return file.substr(kWaveHeader);
}

// The last channel of any sound file, as another program's decoder hears it.
inline Samples decoded(const std::string& path, int channels) {
    const std::string bytes = runCommand("ffmpeg -nostdin -v fatal -i '" + files::toMachine(path) + "' -f s16le -");
    Samples samples(bytes.size() / 2 / channels);
    for (std::size_t i = 0; i < samples.size(); ++i) std::memcpy(&samples[i], &bytes[2 * ((i + 1) * channels - 1)], 2);
    return samples;
}
