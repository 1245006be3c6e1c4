#include "media/sound/recording/WaveInRecorder.h"

#include <gmock/gmock.h>

#include "tests/support/ScriptedInput.h"

using testing::ElementsAre;

namespace {

class WaveIn : public testing::Test {
  protected:
    WaveIn() {
        input.present.push_back(soundCard());
        recorder.BufferSize = 4;
        recorder.GotData = [this](std::span<std::int16_t> buffer, int length) {
            EXPECT_TRUE(recorder.IsRecording());
            got.emplace_back(reinterpret_cast<const char*>(buffer.data()), length);
            if (got.back() == "stop") recorder.StopRecord();
        };
    }

    ScriptedInput input;
    WaveInRecorder recorder{input};
    std::vector<std::string> got;
};

}  // namespace

TEST_F(WaveIn, CutsTheStreamIntoBuffersAndHandsOverTheRestAtTheStop) {
    ASSERT_TRUE(recorder.StartRecord(8000, 1));
    input.heard = "abcdefghi";
    EXPECT_TRUE(recorder.Poll());
    EXPECT_THAT(got, ElementsAre("abcd", "efgh"));
    input.heard = "jklmno";
    EXPECT_TRUE(recorder.StopRecord());
    EXPECT_THAT(got, ElementsAre("abcd", "efgh", "ijkl", "mn"));
    EXPECT_FALSE(input.isRunning);
}

TEST_F(WaveIn, HandsOverNothingMoreWhenAHandlerStopsIt) {
    ASSERT_TRUE(recorder.StartRecord(8000, 1));
    input.heard = "stopabcdef";
    EXPECT_TRUE(recorder.Poll());
    ASSERT_TRUE(recorder.StartRecord(8000, 1));
    recorder.StopRecord();
    EXPECT_THAT(got, ElementsAre("stop"));
}

TEST_F(WaveIn, HasLinesOnlyWithADevice) {
    EXPECT_EQ(recorder.MixerLineCount(), 0);
    EXPECT_FALSE(recorder.SelectMixerLine(0));
    ASSERT_TRUE(recorder.SelectDevice(0));
    EXPECT_EQ(recorder.MixerLineName(recorder.SelectedMixerLine()), "Headset") << "one without ports";
    EXPECT_EQ(recorder.MixerLineType(-1), LineType::Microphone);
    for (const int none : {-1, 2}) EXPECT_FALSE(recorder.SelectDevice(none));
    EXPECT_EQ(recorder.SelectedDevice(), 0);

    input.present.pop_back();
    EXPECT_FALSE(recorder.SelectDevice(1));
    EXPECT_EQ(recorder.SelectedDevice(), -1);
    EXPECT_EQ(recorder.MixerLineCount(), 0);
}

TEST_F(WaveIn, KeepsTheBalanceAlsoThroughSilence) {
    ASSERT_TRUE(recorder.SelectDevice(1));
    EXPECT_EQ(recorder.MixerLineVolume(), 65535);
    recorder.setMixerLineVolume(0);
    EXPECT_THAT(input.present[1].volumes, ElementsAre(0, 0));
    recorder.setMixerLineVolume(65535);
    EXPECT_THAT(input.present[1].volumes, ElementsAre(65536, 32768));
}
