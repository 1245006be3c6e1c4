#include <gmock/gmock.h>

#include "media/sound/effects/EqualizerCurve.h"
#include "platform/Errors.h"
#include "tests/support/ScriptedInput.h"

using testing::ElementsAre;

namespace {

clsDSP chainOf(int effects, int samplerate = 22050) {
    clsDSP chain;
    chain.setSamplerate(samplerate);
    chain.setChannels(1);
    chain.EffectsUsed = effects;
    return chain;
}

Samples through(clsDSP& chain, Samples samples) {
    chain.ProcessSamples(samples);
    return samples;
}

// How much louder a tone comes out, once the filter has settled.
double gainAt(double frequency, const std::function<void(Samples&)>& process) {
    Samples samples(22050);
    for (int i = 0; i < 22050; ++i) samples[i] = 4000 * std::sin(2 * std::numbers::pi * frequency * i / 22050);
    process(samples);
    return *std::max_element(samples.begin() + 11025, samples.end()) / 4000.0;
}

}  // namespace

TEST(Effects, DoNothingUntilTheyAreSetUpAndSwitchedOn) {
    clsDSP unset, off = chainOf(0);
    unset.EffectsUsed = 15;
    unset.setSamplerate(8000);
    for (clsDSP* chain : {&unset, &off}) EXPECT_THAT(through(*chain, {20000, -5}), ElementsAre(20000, -5));
}

TEST(Effects, RefuseWhatIsOutOfRange) {
    clsDSP chain = chainOf(0, 96000);
    EXPECT_THROW(chain.setSamplerate(96001), RuntimeError);
    EXPECT_THROW(chain.setChannels(3), RuntimeError);
    EXPECT_THROW(chain.setEqualizerBands(11), RuntimeError);
    EXPECT_EQ(chain.samplerate(), 96000);
    chain.setEchoAmp(1.5f);
    EXPECT_EQ(chain.EchoAmp(), 0.9f);
}

TEST(Effects, AmplifyUpToTheFullScale) {
    clsDSP chain = chainOf(DSP_AMPLIFY);
    EXPECT_THAT(through(chain, {20000, 30000, -30000}), ElementsAre(28251, 32767, -32768));
}

TEST(Effects, EchoAcrossBuffersAndAfterTheAmplifier) {
    clsDSP chain = chainOf(DSP_ECHO | DSP_AMPLIFY, 1000);
    chain.setEchoLength(2);
    chain.setEchoAmp(0.5f);
    EXPECT_THAT(through(chain, {30000, 0, 0}), ElementsAre(32767, 0, 16384));
    EXPECT_THAT(through(chain, {0, 0, 0, 0}), ElementsAre(0, 8192, 0, 4096));
}

TEST(Effects, ShiftThePhaseInFourStagesAndSweep) {
    clsDSP chain = chainOf(DSP_PHASE_SHIFT);
    // With w = pi * 100 / 22050 and c = (1 - w) / (1 + w), the first value is 10000 * (1 + c^4).
    EXPECT_THAT(through(chain, {10000}), ElementsAre(18923));

    // Each stage turns a tone at the sweep's frequency by a quarter, so four of them cancel one at 0.414 of it.
    chain.setPhaseShiftFeedback(0);
    const auto gain = [&](double frequency) { return gainAt(frequency, [&](Samples& s) { chain.ProcessSamples(s); }); };
    chain.setPhaseShiftSweepRate(0);
    EXPECT_NEAR(gain(100), 2, 0.01);
    EXPECT_NEAR(gain(41.42), 0, 0.01);
    chain.setPhaseShiftSweepRate(1);
    EXPECT_GT(gain(41.42), 1.5) << "the notch moves";
}

TEST(Effects, SpreadTheBandsAndRaiseOnlyTheirOwn) {
    clsDSP chain = chainOf(DSP_EQUALIZER);
    std::vector<std::string> labels;
    for (int band = 0; band < 7; ++band) labels.push_back(bandLabel(chain.EqualizerBandFrequency(band)));
    EXPECT_THAT(labels, ElementsAre("80 Hz", "170 Hz", "361 Hz", "767 Hz", "1 kHz", "3 kHz", "7 kHz"));
    EXPECT_EQ(bandLabel(1000), "1000 Hz");

    chain.setEqualizerBandGainDB(3, 6);
    const auto gain = [&](double frequency) { return gainAt(frequency, [&](Samples& s) { chain.ProcessSamples(s); }); };
    EXPECT_NEAR(gain(766.8), 1.995, 0.01);
    EXPECT_NEAR(gain(766.8 * std::pow(2, 1.1301 / 2)), 1.413, 0.01) << "half the gain at the edge of the band";
    EXPECT_NEAR(gain(50), 1, 0.01);

    chain.setEqualizerBands(1);
    EXPECT_EQ(chain.EqualizerBandFrequency(0), 80);
    EXPECT_EQ(chain.EqualizerBandGainDB(0), 0);
}

TEST(Effects, FiltersPassWhatTheirTypeSays) {
    using enum IIRFilter::Type;
    const std::tuple<IIRFilter::Type, double, double> cases[] = {{LowPass, 50, 1},  {LowPass, 9000, 0},
                                                                 {HighPass, 50, 0}, {HighPass, 9000, 1},
                                                                 {BandPass, 10, 0}, {BandPass, 1000, 1}};
    IIRFilter filter;
    for (const auto& [type, frequency, gain] : cases) {
        filter.CreateBiquadIIR(type, 0, 2000, 22050, 1);
        filter.setFrequency(1000);
        EXPECT_NEAR(gainAt(frequency, [&](Samples& s) { filter.ProcessSamples_16bit(s); }), gain, 0.02) << frequency;
    }
    filter.CreateBiquadIIR(HighPass, 0, 1000, 22050, 1);
    std::vector<std::uint8_t> steady(500, 200);
    filter.Enabled = false;
    filter.ProcessSamples_8bit(steady);
    EXPECT_EQ(steady.back(), 200);
    filter.Enabled = true;
    filter.ProcessSamples_8bit(steady);
    EXPECT_EQ(steady.back(), 128);
}

// Above all for the sanitizers.
TEST(Effects, ComeBackFromEverySliderPositionAtEveryRate) {
    std::vector<int> rates{4000, 8000, 11025, 22050, 44100, 95999, 96000};
    for (int rate = 1; rate <= 500; ++rate) rates.push_back(rate);
    const Samples loud{32767, -32768, 32767, 32767, -32768, 1, 0, -32768};
    for (const int rate : rates) {
        clsDSP chain = chainOf(15, rate);
        for (int step = 0; step <= 160; ++step) {
            const auto within = [step](int lowest, int highest) { return lowest + step % (highest - lowest + 1); };
            chain.setEchoLength(step % 2 ? within(1, 1000) : 1000);
            chain.setEchoAmp(within(1, 9) / 10.0f);
            chain.setPhaseShiftDry(within(-10, 10) / 10.0f);
            chain.setPhaseShiftWet(-within(-10, 10) / 10.0f);
            chain.setPhaseShiftFeedback(within(-9, 9) / 10.0f);
            chain.setPhaseShiftSweepRate(within(1, 15) / 10.0f);
            chain.setPhaseShiftSweepRange(within(30, 60) / 10.0f);
            chain.setPhaseShiftFrequency(static_cast<float>(within(-10, 150)));
            chain.setEqualizerBandGainDB(step % 7, static_cast<float>(within(-12, 12)));
            chain.AmplifyDB = within(-12, 12);
            for (int buffer = 0; buffer < (step < 10 ? 50 : 1); ++buffer) through(chain, loud);
        }
        EXPECT_NE(through(chain, loud), Samples(loud.size())) << "silent for good at " << rate;
    }
}

TEST(Effects, TheCurveRunsThroughTheGains) {
    clsDSP chain = chainOf(0);
    chain.setEqualizerBandGainDB(0, 12);
    chain.setEqualizerBandGainDB(6, -12);
    const EqualizerCurve curve(chain, 360, 80);
    const auto described = [](const EqPoint& point) { return std::tuple(point.dblX, point.dblY, point.colour); };
    EXPECT_EQ(described(curve.line.front()), std::tuple(46, 0, 0x0122BC));
    EXPECT_EQ(described(curve.line[3 * 251]), std::tuple(196, 40, 0x22A8E1));
    EXPECT_EQ(described(curve.line.back()), std::tuple(346, 80, 0x00CC00));
    EXPECT_EQ(curve.line[50].dblY, 3) << "a fifth of the way along a cosine";
}
