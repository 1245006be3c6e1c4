#include <gmock/gmock.h>

#include "media/sound/meters/Levels.h"
#include "media/sound/meters/SoundShapes.h"
#include "platform/Errors.h"
#include "tests/support/ScriptedInput.h"

using testing::ElementsAre;

TEST(Meters, GoFromGreenOverAmberToRed) {
    for (const auto& [level, colour] : {std::pair(0.0f, 65280), {0.25f, 0x11D470}, {0.5f, 2271457}, {1.0f, 255}}) {
        EXPECT_EQ(modDraw::GradientColor(1, level, 65280, 2271457, 255), colour) << level;
    }
}

TEST(Meters, ShowTheMeanOfTheLastPeaksOfEachChannel) {
    clsSmooth smoother;
    smoother.SmoothNew(3);
    EXPECT_EQ(smoother.SmoothGetMax(), 0);
    for (const float reading : {10, 20, 30, 40}) smoother.SmoothAdd(reading);
    EXPECT_EQ(smoother.SmoothGetMax(), 30);

    const Samples samples{-32768, 5, 7, 8192};
    EXPECT_THAT(Levels().after(samples, true), ElementsAre(1, 0.25));
    EXPECT_THAT(Levels().after(samples, false), ElementsAre(1, 1));
    EXPECT_EQ(Levels().after(Samples(4), true)[0], 1.0f / 32768);
}

TEST(Meters, TheTransformHasAPositiveExponentAndChecksItsNumbers) {
    clsFourier fourier;
    EXPECT_THROW(fourier.RealOut(1), RuntimeError);
    for (const int count : {1, 1000}) EXPECT_THROW(fourier.setNumberOfSamples(count), RuntimeError);
    fourier.setNumberOfSamples(8);
    EXPECT_THROW(fourier.RealIn(9, 0), RuntimeError);
    for (int i = 1; i <= 8; ++i) fourier.RealIn(i, 2);
    for (int i = 1; i <= 8; ++i) EXPECT_NEAR(fourier.ComplexOut(i), i == 1 ? 8 : 0, 1e-9);

    fourier.setNumberOfSamples(8);
    fourier.RealIn(2, 2);
    fourier.ImagIn(2, 1);
    for (int i = 1; i <= 8; ++i) {
        const auto expected = std::polar(std::sqrt(2), std::numbers::pi / 4 * i);
        EXPECT_NEAR(fourier.RealOut(i), expected.real(), 1e-9);
        EXPECT_NEAR(fourier.ImagOut(i), expected.imag(), 1e-9);
    }
}

TEST(Meters, TheTraceEndsWithTheLastValue) {
    const std::vector<double> trace = traceOf(Samples(1024, 32767), 600, 100);
    EXPECT_EQ(trace.size(), 1 + 512 + 2);
    EXPECT_EQ(trace[512], 98);
    EXPECT_THAT(traceOf(Samples{-32768, 0}, 600, 100), ElementsAre(50, 2, 50, 50, 50));
    EXPECT_EQ(traceOf(Samples(6000), 600, 100).size(), 600);
}

TEST(Meters, ABarJumpsUpAtItsToneAndSinksSlowly) {
    Samples samples(1024);
    for (int i = 0; i < 1024; ++i) samples[i] = 30000 * std::sin(2 * std::numbers::pi * 52.5 * i / 1024);
    Spectrum spectrum;
    ASSERT_TRUE(spectrum.take(samples));
    EXPECT_LT(spectrum.bars()[9], 0.01);
    EXPECT_EQ(spectrum.bars()[10], 1);
    EXPECT_FALSE(spectrum.take(Samples(1023)));
    ASSERT_TRUE(spectrum.take(Samples(1024)));
    EXPECT_DOUBLE_EQ(spectrum.bars()[10], 0.93);
}
