#include "media/sound/recording/EncoderWAV.h"

#include "tests/media/sound/recording/WaveFiles.h"
#include "tests/support/FullDisk.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using enum EncoderResult;
using namespace std::string_literals;

class Encoding : public InPlaces {
  protected:
    EncoderResult encode(std::string_view bytes) {
        int used = 0;
        return encoder.Encode(bytes, used);
    }

    const std::string path = "C:\\take.wav";
    EncoderWAV encoder;
};

}  // namespace

TEST_F(Encoding, WritesARightHeaderFromTheStartAndKeepsBytesThatMakeNoFrame) {
    ASSERT_EQ(encoder.EncoderInit(44100, 2, path), Success);
    EXPECT_EQ(dataOf(path), "");
    EXPECT_EQ(encode("abcdefg"), Success);
    EXPECT_EQ(dataOf(path), "abcd");
    EXPECT_EQ(encode("h"), Success);
    EXPECT_EQ(encoder.EncoderClose(), Success);
    EXPECT_EQ(files::read(path),
              "RIFF\x2E\0\0\0WAVEfmt \x12\0\0\0\1\0\2\0\x44\xAC\0\0\x10\xB1\2\0\4\0\x10\0\0\0data\x08\0\0\0abcdefgh"s);
}

TEST_F(Encoding, MixesChannelsAndWritesEightBits) {
    const std::tuple<OutputFormat, int, Samples, std::string> cases[] = {
        {pcmFormat(8000, 1), 2, {100, 300, -32768, -32768}, bytesOf({200, -32768})},
        {pcmFormat(8000, 2), 1, {1, 2}, bytesOf({1, 1, 2, 2})},
        {pcmFormat(8000, 1, 8), 1, {0, 32767, -32768, 256, -100}, "\x80\xFF\0\x81\x80"s}};
    for (const auto& [format, channels, samples, stored] : cases) {
        encoder.SetFormat(format);
        ASSERT_EQ(encoder.EncoderInit(8000, channels, path), Success);
        EXPECT_EQ(encode(bytesOf(samples)), Success);
        EXPECT_EQ(dataOf(path), stored) << format.caption();
    }
}

TEST_F(Encoding, TellsWhatItRefuses) {
    EXPECT_EQ(encoder.EncoderClose(), NoFile);
    EXPECT_EQ(encoder.EncoderInit(0, 1, path), NoConversion);
    EXPECT_EQ(encoder.EncoderInit(8000, 0, path), NoConversion);
    EXPECT_EQ(encoder.EncoderInit(8000, 1, "C:\\nowhere\\take.wav"), NoFile);
    EXPECT_EQ(encoder.EncoderMetrics(0), -1);
    EXPECT_FALSE(files::exists(path));

    ASSERT_EQ(encoder.EncoderInit(22050, 1, path), Success);
    EXPECT_EQ(encoder.EncoderMetrics(0), 2);
    EXPECT_EQ(encoder.EncoderMetrics(1), 44100);
    EXPECT_EQ(encode(std::string(44102, 'x')), TooManyBytes);
    EXPECT_THROW(encoder.setWriteHeader(false), RuntimeError);
    EXPECT_EQ(encoder.EncoderClose(), Success);
    EXPECT_EQ(dataOf(path), "");
}

TEST_F(Encoding, ChangesItsFormatOnlyWhenOneIsChosen) {
    const auto cancel = [](const auto&...) { return std::optional<OutputFormat>(); };
    EXPECT_EQ(encoder.SelectFormat(22050, 1, cancel, ""), Cancelled);
    EXPECT_EQ(encoder.format().caption(), "PCM - 44.1 kHz 16 Bit Stereo");
    encoder.SetPCMFormat(44100, 2, "", "");
    EXPECT_EQ(encoder.format().caption(), "PCM - 44.1 16 Bit stereo");
}

TEST_F(Encoding, WrapsMp3InAWaveFileUnlessToldNotTo) {
    encoder.SetFormat(offeredFormats().back());
    ASSERT_EQ(encoder.EncoderInit(22050, 1, path), Success);
    EXPECT_EQ(encode(tone(1, 22050)), Success);
    EXPECT_EQ(encoder.EncoderClose(), Success);
    EXPECT_EQ(files::read(path).substr(50, 4), "data");
    EXPECT_GE(decoded(path, 1).size(), 22050);
}

TEST_F(Encoding, TellsOfAWriteThatFailsWhileItCloses) {
    ASSERT_EQ(encoder.EncoderInit(22050, 1, path), Success);
    EXPECT_EQ(encode(tone(0.5, 22050)), Success);
    const FullDisk full(files::size(path) + 6);
    EXPECT_EQ(encoder.EncoderClose(), WriteError);
    EXPECT_EQ(dataOf(path).size() % 4, 0);
}

TEST_F(Encoding, EndsAWaveFileBeforeItsHeaderOverflows) {
    EncoderWAV small(kWaveHeader + 11);
    int used = 0;
    ASSERT_EQ(small.EncoderInit(44100, 2, path), Success);
    EXPECT_EQ(small.Encode("abcdefghijkl", used), WriteError);
    EXPECT_EQ(dataOf(path), "abcdefgh");
}
