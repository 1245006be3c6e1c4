#include "media/video/MovieFrames.h"

#include <thread>

#include "tests/media/video/Movies.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

// The numbers that the frames show, from the first to the movie's end.
std::vector<int> numbersFrom(const Movie& movie, int first) {
    MovieFrames frames(movie, first, {32, 16});
    std::vector<int> numbers;
    while (!frames.hasEnded()) {
        frames.isReady() ? numbers.push_back(numberIn(frames.take(), 32))
                         : std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return numbers;
}

using FramesOfMovie = InPlaces;
class FramesOfFormat : public InPlaces, public testing::WithParamInterface<const char*> {};

}  // namespace

TEST_P(FramesOfFormat, StartAtTheFrameAskedForAndEndWithTheLast) {
    const Movie movie = madeMovie(std::string("C:\\a.") + GetParam(), {.frames = 200, .rate = "30000/1001"});
    for (const int first : {0, 31, 137, 199}) {
        const std::vector<int> numbers = numbersFrom(movie, first);
        ASSERT_EQ(std::ssize(numbers), 200 - first);
        EXPECT_NEAR(numbers.front(), first, 1);
        EXPECT_NEAR(numbers.back(), 199, 1);
    }
}
INSTANTIATE_TEST_SUITE_P(, FramesOfFormat, testing::Values("mpg", "avi", "wmv", "mov"));

TEST_F(FramesOfMovie, ADecoderThatHoldsFramesBackShiftsNothing) {
    const Movie movie = madeMovie("C:\\a.avi", {.frames = 150, .beep = -1, .options = "-c:v libx264"});
    EXPECT_EQ(numbersFrom(movie, 147), (std::vector{147, 148, 149}));
}
