#include "media/video/FlashSettings.h"

namespace {

using Checked = std::variant<FlashConvertSettings, RefusedEntry>;

Movie movieOf(int frames, converter::Rate rate) {
    return {.facts = {.picture = converter::PictureTrack{.width = 320, .height = 200, .rate = rate, .frames = frames}}};
}

}  // namespace

TEST(FlashSettings, TheFirstThingThatIsWrongIsNamed) {
    using enum FlashField;
    const RefusedEntry sequence{StartFrame, "Incorrect frame sequence."};
    const RefusedEntry tooLong{StartFrame, "SWF can only handle a video with less than 16000 Frames."};
    const std::pair<FlashEntries, Checked> cases[] = {
        {{"10", "0", "16000", "2", "200", "320"}, FlashConvertSettings{10, 0, 16000, 2, 200, 320}},
        {{"10", "39990", "99999", "0", "200", "320"}, FlashConvertSettings{10, 39990, 40000, 0, 200, 320}},
        {{"10", "0", "16001", "2", "200", "320"}, tooLong},
        {{"30", "0", "5334", "2", "200", "320"}, tooLong},
        {{"25", "5", "5", "2", "200", "320"}, sequence},
        {{"25", "40000", "40010", "2", "200", "320"}, sequence},
        {{"25", "0", " ", "", "200", "320"}, RefusedEntry{EndFrame, "Please enter a valid End Frame."}},
        {{"25", "-1", "5", "2", "200", "320"}, RefusedEntry{StartFrame, "Invalid Start Frame."}},
        {{"25", "0", "five", "2", "200", "320"}, RefusedEntry{EndFrame, "Invalid End Frame."}},
        {{"25", "0", "2147483648", "2", "200", "320"}, RefusedEntry{EndFrame, "Invalid End Frame."}},
        {{"25", "0", "5", "32768", "200", "320"}, RefusedEntry{ErrorRetry, "Invalid Error Retry."}}};
    for (const auto& [entries, expected] : cases) {
        EXPECT_EQ(checkFlashEntries(entries, movieOf(40000, {10, 1})), expected) << testing::PrintToString(entries);
    }
}

TEST(FlashSettings, TheRateIsShownRoundedAndUsedExact) {
    const Movie movie = movieOf(15000, {30000, 1001});
    EXPECT_EQ(MovieProperties(movie).frameRate, "Frame Rate: 30");
    EXPECT_EQ(framesToWrite({30, 0, 15000}, movie), 15015);
    EXPECT_EQ(framesToWrite({10, 7, 8}, movie), 1);
}
