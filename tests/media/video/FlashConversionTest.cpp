#include "media/video/FlashConversion.h"

#include <numeric>

#include "platform/media/SwfHeader.h"
#include "tests/media/video/Movies.h"
#include "tests/support/FullDisk.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

const std::string kTarget = "C:\\out.swf";

class FlashConversion : public InPlaces {
  protected:
    bool convert(const Movie& movie, int start, int end, int rate = 25, int attempts = 2) {
        const converter::PictureTrack picture = movie.picture();
        return convertToFlash(movie, {rate, start, end, attempts, picture.height, picture.width}, kTarget, *progress);
    }
    static std::string decoded(const std::string& options) {
        return runCommand("ffmpeg -nostdin -v quiet -i " + videos::named(kTarget) + " " + options + " -");
    }
    static std::vector<int> numbersInResult() {
        const std::string pixels = decoded("-vf scale=16:2 -fps_mode passthrough -pix_fmt rgb24 -f rawvideo");
        std::vector<int> numbers;
        for (std::size_t at = 0; at < pixels.size(); at += 16 * 2 * 3)
            numbers.push_back(numberIn(pixels.substr(at), 16));
        return numbers;
    }
    static double secondOfBeep() {
        const std::string samples = decoded("-ac 1 -ar 8000 -f s8");
        const auto isLoud = [](signed char sample) { return std::abs(sample) > 30; };
        return (std::find_if(samples.begin(), samples.end(), isLoud) - samples.begin()) / 8000.0;
    }
    // Beside the source stands an older result, and nothing else.
    void expectNothingChanged() {
        EXPECT_EQ(files::read(kTarget), "older");
        EXPECT_EQ(everythingIn("C:\\"), 2U);
    }

    FlashConversion() { files::write(kTarget, "older").orThrow(); }

    ScriptedQuestions user;
    Progress silent;
    Progress* progress = &silent;
};

class FlashFromFormat : public FlashConversion, public testing::WithParamInterface<const char*> {};

}  // namespace

TEST_P(FlashFromFormat, ARangeComesOutFrameForFrameWithItsSound) {
    const Movie movie = madeMovie(std::string("C:\\a.") + GetParam(), {.frames = 150, .beep = 3});
    for (const auto& [start, end] : {std::pair(37, 137), std::pair(0, 150)}) {
        ASSERT_TRUE(convert(movie, start, end));
        std::vector<int> expected(end - start);
        std::iota(expected.begin(), expected.end(), start);
        EXPECT_EQ(numbersInResult(), expected);
        EXPECT_NEAR(secondOfBeep(), 3 - start / 25.0, 0.1);
    }
    EXPECT_EQ(std::pair(swfFrameSize(kTarget).width, swfFrameSize(kTarget).height),
              (std::pair<Integer, Integer>(128, 64)));

    for (const int rate : {10, 30}) {
        ASSERT_TRUE(convert(movie, 37, 137, rate));
        const std::vector<int> numbers = numbersInResult();
        ASSERT_EQ(std::ssize(numbers), 4 * rate);
        EXPECT_NEAR(numbers.front(), 37, 1);
        EXPECT_NEAR(numbers.back(), 136, 2);
        EXPECT_NEAR(secondOfBeep(), 3 - 37 / 25.0, 0.1);
    }
}
INSTANTIATE_TEST_SUITE_P(, FlashFromFormat, testing::Values("mpg", "avi", "wmv", "mov"));

TEST_F(FlashConversion, ASoundThatStartsBeforeThePictureIsCutByThePicturesClock) {
    for (const std::string path : {"C:\\a.mpg", "C:\\a.wmv"}) {
        const Movie movie =
            madeMovie(path, {.beep = 1.6, .filter = "setpts=PTS+0.6/TB", .options = "-fps_mode passthrough"});
        ASSERT_TRUE(convert(movie, 10, 50));
        EXPECT_NEAR(secondOfBeep(), 1 - 10 / 25.0, 0.1) << path;
    }
}

TEST_F(FlashConversion, AFilmThatLeavesFramesOutKeepsItsLengthAndItsSound) {
    for (const std::string path : {"C:\\a.avi", "C:\\a.wmv", "C:\\a.mov"}) {
        const Movie movie = madeMovie(
            path, {.frames = 200, .beep = 6, .filter = "select='not(between(n,20,119))'", .options = "-fps_mode vfr"});
        ASSERT_EQ(movie.frames(), 100) << path;
        ASSERT_TRUE(convert(movie, 30, 100));
        const std::vector<int> numbers = numbersInResult();
        EXPECT_EQ(numbers.front(), 19) << path;
        EXPECT_NEAR(numbers.back(), 199, 1) << path;
        EXPECT_NEAR(numbers.at(std::lround(secondOfBeep() * 25)), 6 * 25, 2) << path;
    }
}

TEST_F(FlashConversion, TakesOddSizesSilentFilmsAndASingleFrame) {
    const Movie movie = madeMovie("C:\\a.avi", {.size = "129x65", .beep = -1});
    ASSERT_TRUE(convert(movie, 49, 50));
    EXPECT_EQ(numbersInResult(), std::vector{49});
    EXPECT_EQ(swfFrameSize(kTarget).width, 129);
}

TEST_F(FlashConversion, AStoppedOneChangesNothingAndSaysNothing) {
    struct : Progress {
        void step() override { hasStepped = true; }
        bool stopped() const override { return hasStepped; }
        bool hasStepped = false;
    } impatient;
    progress = &impatient;
    Movie movie = madeMovie("C:\\a.avi");
    movie.programs.ffmpeg = programOf("slow", "echo frame=1; exec sleep 600");
    EXPECT_FALSE(convert(movie, 0, 50));
    expectNothingChanged();
}

TEST_F(FlashConversion, OneThatBreaksOffIsToldOnceAndChangesNothing) {
    Movie movie = madeMovie("C:\\a.avi");
    const std::string target = "for last; do :; done; target=${last#file:}\n";
    const std::pair<std::string, const char*> converters[] = {
        {"ffmpeg \"$@\"; kill -9 $$", "ended before its work was done"},
        {target + "ffmpeg \"$@\"; truncate -s -2 \"$target\"", "could not be written whole"},
        {"exec ffmpeg -t 0.4 \"$@\"", "of 50 frames could be converted"}};
    for (const auto& [lines, reason] : converters) {
        movie.programs.ffmpeg = programOf("broken", lines);
        user.expect("Unable to convert this file.");
        EXPECT_FALSE(convert(movie, 0, 50));
        EXPECT_THAT(user.asked().back().text, testing::HasSubstr(reason));
        expectNothingChanged();
    }
}

TEST_F(FlashConversion, AFullDiskIsNoSuccess) {
    const Movie movie = madeMovie("C:\\a.avi");
    const FullDisk full(3000);
    user.expect("Unable to convert this file.");
    EXPECT_FALSE(convert(movie, 0, 50));
    expectNothingChanged();
}

TEST_F(FlashConversion, TheSourceIsNeverTheTarget) {
    const Movie movie = madeMovie("C:\\a.avi");
    const std::string before = files::read("C:\\a.avi");
    std::filesystem::create_symlink("a.avi", places.machine("home/link.swf"));
    for (const char* target : {"C:\\A.AVI", "C:\\link.swf"}) {
        user.expect("Unable to convert this file.");
        EXPECT_FALSE(convertToFlash(movie, {25, 0, 50, 2, 64, 128}, target, silent));
    }
    EXPECT_EQ(files::read("C:\\a.avi"), before);
}

TEST_F(FlashConversion, ReplacesNothingBehindALinkThatLeadsOutOfItsFolder) {
    ASSERT_TRUE(files::write("T:\\key", "secret"));
    std::filesystem::create_symlink(files::toMachine("T:\\key"), places.machine("home/link.swf"));
    user.expect("link.swf is a link to");
    EXPECT_FALSE(convertToFlash(madeMovie("C:\\a.avi"), {25, 0, 50, 2, 64, 128}, "C:\\link.swf", silent));
    EXPECT_EQ(files::read("T:\\key"), "secret");
}

TEST_F(FlashConversion, ErrorRetryCountsTheAttemptsToStartTheConverter) {
    // The converter is there from the second attempt on.
    struct : Progress {
        void letEventsRun() override {
            if (!files::exists("T:\\late")) programOf("late", "exec ffmpeg \"$@\"");
        }
    } installing;
    progress = &installing;
    Movie movie = madeMovie("C:\\a.avi");
    EXPECT_FALSE(convert(movie, 0, 50, 25, 0));
    movie.programs.ffmpeg = files::toMachine("T:\\late");
    EXPECT_FALSE(convert(movie, 0, 50, 25, 1));
    expectNothingChanged();
    ASSERT_TRUE(files::removeFile("T:\\late"));
    EXPECT_TRUE(convert(movie, 0, 50, 25, 2));
}
