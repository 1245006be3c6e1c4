#include "platform/media/WebCopy.h"

#include <gmock/gmock.h>

#include <clocale>
#include <cstring>
#include <random>
#include <thread>

#include "platform/media/WebRecipes.h"
#include "tests/support/FullDisk.h"
#include "tests/support/TemporaryPlaces.h"
#include "tests/support/Videos.h"

using namespace converter;
using namespace std::chrono_literals;
using testing::HasSubstr;
using videos::named;
using videos::Video;

namespace {

const std::string kCopy = "C:\\copy";

// Translates what the system says.
class GermanDesktop {
  public:
    GermanDesktop() {
        const std::string home = files::places().home;
        runCommand("localedef -i de_DE -f UTF-8 '" + home + "/de'");
        ::setenv("LOCPATH", home.c_str(), 1);
        std::setlocale(LC_ALL, "de");
        EXPECT_STRNE(std::strerror(EFBIG), "File too large") << "the package locales is missing";
    }
    ~GermanDesktop() {
        ::unsetenv("LOCPATH");
        std::setlocale(LC_ALL, "C");
    }
    GermanDesktop(const GermanDesktop&) = delete;
};

class WebCopyOf : public InPlaces {
  protected:
    static void make(const std::string& source, WebCopy::Kind kind = WebCopy::Kind::Video) {
        const auto copy = WebCopy::start({}, kind, source, kCopy);
        while (!copy->advance(1s)) continue;
        EXPECT_EQ(copy->verdict().badSource + copy->verdict().flaws, "");
        EXPECT_TRUE(copy->keep());
    }
    static Facts factsOf(const std::string& file) {
        Probe probe({}, file, Probe::Frames::Counted);
        while (!probe.advance(1s)) continue;
        return probe.facts();
    }
    // The number behind the label in what ffmpeg says of the copy.
    static double measured(const std::string& options, const std::string& label) {
        const std::string said =
            runCommand("ffmpeg -nostdin -copyts -i " + named(kCopy) + " " + options + " -f null -");
        return number::leading(said.substr(said.find(label) + label.size()));
    }
};

}  // namespace

TEST_F(WebCopyOf, AVideoKeepsItsLengthAndShapeAndItsSoundInStep) {
    const struct {
        const char* name;
        Video video;
        std::pair<int, int> size{128, 64};
    } cases[] = {
        {"dvd.mpg", {.size = "720x576", .options = "-aspect 16:9 -flags +ilme+ildct -target pal-dvd"}, {1024, 576}},
        {"odd.avi", {.size = "127x63", .options = "-c:v mjpeg -c:a pcm_u8"}, {126, 62}},
        {"a.wmv", {.rate = "30000/1001"}},
        {"a.flv", {.options = "-ar 22050"}},
        {"h264.avi", {.options = "-c:v libx264 -bf 0"}},
        {"deep.mov", {.options = "-c:v prores -c:a pcm_s16le -ac 6"}},
        {"kept.mkv", {.options = "-c:v libx264 -c:a aac"}},
        {"wide.mov", {.size = "64x1200", .filter = "setsar=50", .options = "-c:v libx264"}, {1920, 720}},
        {"tall.mov", {.size = "64x2880", .filter = "setsar=20", .options = "-c:v mpeg4"}, {852, 1920}},
    };
    for (const auto& [name, video, size] : cases) {
        SCOPED_TRACE(name);
        video.writeTo(std::string("C:\\") + name);
        make(std::string("C:\\") + name);
        const Facts copy = factsOf(kCopy);
        ASSERT_TRUE(copy.picture && copy.sound);
        EXPECT_EQ(copy.picture->codec + " " + copy.picture->pixelFormat + " " + copy.sound->codec, "h264 yuv420p aac");
        EXPECT_LE(copy.sound->channels, 2);
        EXPECT_EQ(std::pair(copy.picture->width, copy.picture->height), size);
        EXPECT_EQ(copy.picture->frames, video.frames);
        EXPECT_NEAR(copy.duration, video.frames / video.perSecond() + 0.5, 0.15);
        const double frame = measured("-vf 'select=eq(n\\,25),showinfo'", "pts_time:");
        EXPECT_NEAR(measured("-af silencedetect=n=0.1:d=0.3", "silence_end:") - frame, 1 - 25 / video.perSecond(), 0.1);
    }
}

TEST_F(WebCopyOf, APhonesVideoStaysUprightAndLosesItsPlace) {
    const auto packetsOf = [](const std::string& file) {
        return runCommand("ffmpeg -nostdin -v error -i " + named(file) + " -c copy -f streamhash -");
    };
    for (const std::string codec : {"libx264", "mpeg4"}) {
        SCOPED_TRACE(codec);
        Video{.options = "-c:v " + codec}.writeTo("C:\\flat.mov");
        videos::turn("C:\\flat.mov", "C:\\phone.mov", "-metadata location=+48.8577+002.2950/");
        ASSERT_THAT(runCommand("ffprobe " + named("C:\\phone.mov")), HasSubstr("48.85"));
        make("C:\\phone.mov");
        const PictureTrack picture = factsOf(kCopy).picture.value();
        EXPECT_EQ(std::pair(picture.width, picture.height), std::pair(64, 128));
        EXPECT_THAT(runCommand("ffprobe " + named(kCopy)), testing::Not(HasSubstr("48.85")));
        EXPECT_EQ(packetsOf(kCopy) == packetsOf("C:\\phone.mov"), codec == "libx264") << "what plays is kept";
    }
    ASSERT_TRUE(files::write("C:\\cut", files::start(kCopy, files::size(kCopy) - 1)));
    EXPECT_FALSE(isWholeMp4("C:\\cut"));
}

TEST_F(WebCopyOf, AnHdrFilmLooksLikeTheUsualOne) {
    const auto film = [](const std::string& filters, const std::string& colours) {
        runCommand("ffmpeg -nostdin -y -f lavfi -i color=0x3060A0:s=64x64:d=1 -vf setparams=color_trc=bt709:" +
                   ("color_primaries=bt709:colorspace=bt709:range=tv," + filters) + " -c:v libx264 " + colours + " " +
                   named("C:\\film.mov"));
        make("C:\\film.mov");
        std::vector<double> seen;
        for (const char* part : {"YAVG=", "UAVG=", "VAVG="}) {
            seen.push_back(measured("-vf signalstats,metadata=print", part));
        }
        return seen;
    };
    const std::vector<double> usual = film("null", "-colorspace bt709");
    for (const std::string transfer : {"arib-std-b67", "smpte2084"}) {
        const std::string light = "zscale=t=linear:npl=203,format=gbrpf32le,";
        const std::vector<double> copy =
            film(light + "zscale=p=bt2020:t=" + transfer + ":m=bt2020nc:r=tv:npl=203,format=yuv420p",
                 "-color_trc " + transfer);  // the rest is left to guess
        EXPECT_THAT(copy, testing::Pointwise(testing::DoubleNear(3), usual)) << transfer;
    }
}

TEST_F(WebCopyOf, AFilmThatBeginsInMidStreamIsNotDamaged) {
    Video{.frames = 100, .size = "640x480", .options = "-c:v mpeg2video -g 12 -bf 2"}.writeTo("C:\\whole.mpg");
    const std::string whole = files::read("C:\\whole.mpg"), cut = whole.substr(whole.size() / 5);
    std::string damaged = cut;
    std::fill_n(damaged.begin() + std::ssize(damaged) / 2, 3000, 'x');
    const auto flawsOf = [](const std::string& film) {
        EXPECT_TRUE(files::write("C:\\film.mpg", film));
        const auto copy = WebCopy::start({}, WebCopy::Kind::Video, "C:\\film.mpg", kCopy);
        while (!copy->advance({})) std::this_thread::sleep_for(1ms);  // as the Preview tab does
        EXPECT_EQ(copy->verdict().badSource, "");
        return copy->verdict().flaws;
    };
    EXPECT_EQ(flawsOf(cut), "");
    EXPECT_NE(flawsOf(damaged), "");
}

TEST_F(WebCopyOf, AFullDiskIsNoFaultOfTheFilmInAnyLanguage) {
    Video{.frames = 500}.writeTo("C:\\film.avi");
    const GermanDesktop desktop;
    const FullDisk disk(20'000);
    const auto copy = WebCopy::start({}, WebCopy::Kind::Video, "C:\\film.avi", kCopy);
    while (!copy->advance(1s)) continue;
    EXPECT_EQ(copy->verdict().badSource, "");
    EXPECT_EQ(copy->verdict().written.error, errors::kDiskFull);
}

TEST_F(WebCopyOf, NobodyWaitsForAFilmThatIsBeingConvertedElsewhere) {
    const SafeFile other(files::toMachine(kCopy));
    const auto start = std::chrono::steady_clock::now();
    const auto copy = WebCopy::start({}, WebCopy::Kind::Video, "C:\\film.avi", kCopy);
    EXPECT_LT(std::chrono::steady_clock::now() - start, 2s);
    EXPECT_TRUE(copy->advance({}));
    EXPECT_FALSE(copy->verdict().written);
}

TEST_F(WebCopyOf, OnlyAWavThatNoBrowserPlaysBecomesAnMp3) {
    for (const auto& [codec, isUnplayable] :
         {std::pair("pcm_s24le", false), {"pcm_mulaw", false}, {"adpcm_ima_wav", true}, {"libgsm_ms", true}}) {
        SCOPED_TRACE(codec);
        // With another chunk before that of the format.
        runCommand("ffmpeg -nostdin -y -filter_complex sine=d=2:r=8000 -rf64 auto -c:a " + std::string(codec) + " " +
                   named("C:\\a.wav"));
        EXPECT_EQ(isUnplayableWav("C:\\a.wav"), isUnplayable);
        if (!isUnplayable) continue;
        make("C:\\a.wav", WebCopy::Kind::Sound);
        EXPECT_THAT(runCommand("ffprobe " + named(kCopy)),
                    testing::AllOf(HasSubstr("Audio: mp3"), HasSubstr("Duration: 00:00:02.")));
    }
}

TEST_F(WebCopyOf, AFlashFilmUnpacksToItsOwnBytes) {
    std::mt19937 random;
    for (const std::size_t size : {20, 21, 22, 512 * 1024, 700'001}) {
        std::string film = "CWS";
        while (film.size() < size) film += static_cast<char>(random());
        ASSERT_TRUE(files::write("C:\\a \"b\".swf", film));
        make("C:\\a \"b\".swf", WebCopy::Kind::Flash);
        runCommand("cd '" + places.machine("home") + R"('; cut -d'"' -f4 copy | base64 -d | gunzip | cmp - a*.swf)");
    }
}
