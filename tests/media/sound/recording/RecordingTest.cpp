#include "media/sound/recording/Recording.h"

#include <filesystem>

#include "media/sound/recording/AudioSettings.h"
#include "media/sound/recording/RecordingTexts.h"
#include "platform/files/Settings.h"
#include "tests/media/sound/recording/WaveFiles.h"
#include "tests/support/FullDisk.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

class Take : public InPlaces {
  protected:
    Take() {
        recording.objEncoder.SetFormat(pcmFormat(22050, 1));
        recording.ended = [this] { ++ends; };
    }
    void hear(const std::string& bytes) {
        input.heard = bytes;
        recording.advance();
    }

    ScriptedQuestions user;
    ScriptedInput input;
    Recording recording{input};
    std::string path = "C:\\take.WAV";
    int ends = 0;
};

// The farthest that the samples of one second stray from a steady tone of 440 Hz, whatever its phase, as a share of its
// height. Another pitch, a gap or a click all stray far.
double strayOf(std::span<const std::int16_t> second) {
    const double step = 2 * std::numbers::pi * 440 / static_cast<double>(second.size());
    double sine = 0, cosine = 0, stray = 0;
    for (int i = 0; i < std::ssize(second); ++i) {
        sine += 2 * second[i] * std::sin(step * i) / static_cast<double>(second.size());
        cosine += 2 * second[i] * std::cos(step * i) / static_cast<double>(second.size());
    }
    for (int i = 0; i < std::ssize(second); ++i) {
        stray = std::max(stray, std::abs(second[i] - sine * std::sin(step * i) - cosine * std::cos(step * i)));
    }
    EXPECT_NEAR(std::hypot(sine, cosine), 16384, 1000);
    return stray / 16384;
}

}  // namespace

TEST_F(Take, InEveryFormatAToneKeepsItsPitchAndLengthAndACrashWouldCostLessThanHalfASecond) {
    ASSERT_EQ(offeredFormats().size(), 13);
    for (const OutputFormat& format : offeredFormats()) {
        const bool isMp3 = format.extension() == ".MP3";
        const double perSecond = format.nSamplesPerSec;
        path = "C:\\take" + format.extension();
        recording.objEncoder.SetFormat(format);
        for (const auto& [rate, channels] : {std::pair(22050, 1), {48000, 2}, {8000, 1}}) {
            SCOPED_TRACE(format.caption() + " from " + std::to_string(rate));
            ASSERT_TRUE(recording.start(path, rate, channels));
            // Ends one frame short of a full buffer.
            const std::size_t buffers = 2 * rate * 2 * channels / recording.clsRecorder.BufferSize;
            const std::string sound = tone(2, rate, channels).substr(0, buffers * recording.clsRecorder.BufferSize - 4);
            const double seconds = static_cast<double>(sound.size()) / (2 * channels * rate);
            hear(sound);
            EXPECT_GT(static_cast<double>(files::size(path) - kWaveHeader) / format.nAvgBytesPerSec, seconds - 0.45);
            recording.stop();

            EXPECT_EQ(files::start(path, 4) == "RIFF", !isMp3);
            const Samples heard = decoded(path, format.nChannels);
            // MP3 begins and ends with a frame or two of silence.
            ASSERT_NEAR(static_cast<double>(heard.size()), seconds * perSecond + (isMp3 ? 1500 : 0), isMp3 ? 900 : 1);
            EXPECT_LT(strayOf(std::span(heard).subspan(format.nSamplesPerSec / 2, format.nSamplesPerSec)),
                      isMp3 ? 0.02 : 0.001);
        }
    }
}

TEST_F(Take, HasItsWholeLengthAtTheLowestAndHighestRates) {
    for (const int rate : {1, 7, 4000, 96000}) {
        ASSERT_TRUE(recording.start(path, rate, 1));
        hear(tone(3, rate));
        recording.stop();
        EXPECT_EQ(dataOf(path).size(), 3 * 44100) << rate;
    }
}

TEST_F(Take, PassesTheEffectsAndCountsItsLength) {
    recording.objEncoder.SetFormat(pcmFormat(22050, 2));
    recording.objDSP.EffectsUsed = DSP_AMPLIFY;
    ASSERT_TRUE(recording.start(path, 22050, 2));
    hear(bytesOf(Samples(5120, 20000)));
    EXPECT_EQ(recording.lngRecordedMs(), 116);
    EXPECT_EQ(dataOf(path), bytesOf(Samples(5120, 28251)));
}

TEST_F(Take, AFailedStartLeavesTheOlderFileAndNoNewOne) {
    ASSERT_TRUE(files::write(path, "older"));
    input.obeys = false;
    for (const char* target : {"C:\\take.WAV", "C:\\new.WAV"}) {
        user.expect("Could not start recording!");
        EXPECT_FALSE(recording.start(target, 22050, 1));
    }
    input.obeys = true;
    input.heard = "sound";
    {
        const FullDisk full(20);
        user.expect("Could not initiate the encoder!");
        EXPECT_FALSE(recording.start(path, 22050, 1));
    }
    EXPECT_FALSE(input.isRunning);
    EXPECT_EQ(files::read(path), "older");
    EXPECT_EQ(files::list("C:\\", "*", files::Listed::Everything).size(), 1);
}

TEST_F(Take, IsKeptWhenTheDeviceIsLost) {
    const std::string sound = tone(0.3, 22050);
    ASSERT_TRUE(recording.start(path, 22050, 1));
    input.isLost = true;
    user.expect("The recording device was lost.");
    hear(sound);
    hear("more");
    EXPECT_EQ(dataOf(path), sound);
    EXPECT_EQ(ends, 1);
}

TEST_F(Take, OnAFullDiskHoldsWholeSamplesAndTellsOnce) {
    const std::string sound = tone(2, 22050);
    ASSERT_TRUE(recording.start(path, 22050, 1));
    const FullDisk full(kWaveHeader + 15001);
    user.expect("Write error (no disk space left?)!");
    hear(sound);
    EXPECT_FALSE(input.isRunning);
    recording.stop();
    EXPECT_EQ(dataOf(path), sound.substr(0, 15000));
    EXPECT_EQ(ends, 1);
}

TEST_F(Take, TakesOnlyPlainNamesAndRatesThatTheEffectsKnow) {
    std::filesystem::create_symlink(places.machine("temporary/other.wav"), places.machine("home/link.WAV"));
    ASSERT_TRUE(files::write("T:\\other.wav", "x"));
    for (const char* name : {"..\\x.wav", "../x.wav", "a/b.wav", "a\\b.wav", ".hidden.wav", "T:x.wav", "  .wav",
                             "link.WAV", "Lesson 1: the helmet.mp3", "Why?.wav", "?0141?00F3d?017A.wav", "aux.wav"}) {
        user.expect("Invalid Sound Name.");
        EXPECT_FALSE(checkSoundName("C:\\", name)) << name;
    }
    EXPECT_TRUE(checkSoundName("C:\\", "Why, v1.2... caf\xE9 #1.wav"));
    for (const char* rate : {"", "0", "96001", "fast", "1.5", "-8000"}) {
        user.expect("Invalid Samplerate.");
        EXPECT_FALSE(checkedSamplerate(rate)) << rate;
    }
    EXPECT_EQ(checkedSamplerate("1"), 1);
    EXPECT_EQ(checkedSamplerate("96000"), 96000);
}

TEST_F(Take, HasItsLengthAndSizeInWords) {
    for (const auto& [time, text] : {std::pair(75400, "1:15"), {59600, "1:00"}, {600000, "10:00"}, {2500, "0:02"}}) {
        EXPECT_EQ(lengthText(time), text);
    }
    for (const auto& [bytes, text] :
         {std::pair(512LL, "512 bytes"), {1536, "2 KB"}, {1572864, "1.5 MB"}, {3LL << 30, "3.0 GB"}, {-1, ""}}) {
        EXPECT_EQ(sizeText(bytes), text);
    }
}

TEST_F(Take, HasSettingsWithDefaults) {
    using namespace modTools;
    gAudioStudio_GetSettings();
    EXPECT_EQ(gstAudioInputVolume, "60");
    EXPECT_TRUE(gbAudioOutputStereo);
    ASSERT_TRUE(settings::write("Audio", "InputVolume", "42.5") && settings::write("Audio", "OutputStereo", "N"));
    gAudioStudio_GetSettings();
    EXPECT_EQ(gstAudioInputVolume, "42");
    EXPECT_FALSE(gbAudioOutputStereo);
    ASSERT_TRUE(settings::write("Audio", "InputVolume", "40000"));
    user.expect("gAudioStudio_GetSettings");
    gAudioStudio_GetSettings();
}
