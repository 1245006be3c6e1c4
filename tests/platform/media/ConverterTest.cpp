#include "platform/media/Converter.h"

#include <sys/wait.h>

#include <csignal>

#include "tests/support/Listener.h"
#include "tests/support/TemporaryPlaces.h"
#include "tests/support/Videos.h"

using namespace converter;
using namespace std::chrono_literals;
using testing::HasSubstr;
using videos::Video;

namespace {

class Converter : public InPlaces {
  protected:
    Facts factsOf(const std::string& source) const {
        Probe probe(programs, source, Probe::Frames::Counted);
        while (!probe.advance(1s)) continue;
        return probe.facts();
    }
    static void finish(Conversion& conversion) {
        while (!conversion.advance(1s)) continue;
    }
    static std::size_t filesAtHome() { return files::list("C:\\", "*", files::Listed::Everything).size(); }

    Programs programs;
    const Arguments recipe = {"-an", "-f", "avi"};
};

}  // namespace

TEST_F(Converter, CountsTheFramesOfEveryFormat) {
    for (const char* name : {"C:\\a.mpg", "C:\\a.avi", "C:\\a.wmv", "C:\\a.mov"}) {
        SCOPED_TRACE(name);
        Video{.frames = 61, .rate = "30000/1001"}.writeTo(name);
        const Facts facts = factsOf(name);
        ASSERT_TRUE(facts.picture && facts.sound) << facts.failure;
        EXPECT_EQ(facts.picture->frames, 61);
        EXPECT_NEAR(facts.picture->rate.perSecond(), 29.97, 0.001);
        EXPECT_EQ(std::pair(facts.picture->width, facts.picture->height), std::pair(128, 64));
    }
}

TEST_F(Converter, APhonesVideoHasItsUprightSize) {
    Video{}.writeTo("C:\\a.mov");
    videos::turn("C:\\a.mov", "C:\\turned.mov");
    const PictureTrack picture = factsOf("C:\\turned.mov").picture.value();
    EXPECT_EQ(std::pair(picture.width, picture.height), std::pair(64, 128));
}

TEST_F(Converter, WhatIsNoVideoHasNoPicture) {
    Video{}.writeTo("C:\\private.avi");
    ASSERT_TRUE(files::write("C:\\empty.avi", ""));
    ASSERT_TRUE(files::write("C:\\text.avi", std::string(5000, 'x')));
    ASSERT_TRUE(files::write("C:\\list.avi", "ffconcat version 1.0\nfile private.avi\n"));
    Video{.frames = 1, .size = "6400x6000", .options = "-c:v mjpeg -strict -1"}.writeTo("C:\\huge.avi");
    for (const char* name : {"C:\\empty.avi", "C:\\text.avi", "C:\\list.avi", "C:\\huge.avi", "C:\\missing.avi"}) {
        const Facts facts = factsOf(name);
        EXPECT_FALSE(facts.picture || facts.sound || facts.lacksProgram) << name;
        EXPECT_NE(facts.failure, "") << name;
    }
    runCommand("ffmpeg -nostdin -f lavfi -i sine=d=1 " + videos::named("C:\\sound.avi"));
    EXPECT_FALSE(factsOf("C:\\sound.avi").picture);
    Conversion list(programs, "C:\\list.avi", recipe, "C:\\out");
    finish(list);
    EXPECT_FALSE(list.keep());
}

TEST_F(Converter, APlaylistMakesNoConnection) {
    for (const std::size_t kind : {0, 1}) {
        const Listener port;
        ASSERT_TRUE(files::write("C:\\list.m3u8", videos::playlistsAt(port.host).at(kind)));
        Probe probe(programs, "C:\\list.m3u8", Probe::Frames::Counted);
        Conversion conversion(programs, "C:\\list.m3u8", recipe, "C:\\out");
        while (!(probe.advance(10ms) && conversion.advance(10ms)) && !port.wasCalled()) continue;
        ASSERT_FALSE(port.wasCalled()) << kind;

        // One that is allowed to follows this very list.
        Arguments trusting = {"ffprobe", "-protocol_whitelist", "file,http,tcp", files::toMachine("C:\\list.m3u8")};
        if (kind == 1) trusting.insert(trusting.end(), {"-safe", "0"});
        ChildProcess follower(trusting);
        while (!follower.hasEnded() && !port.wasCalled()) follower.wait(10ms);
        EXPECT_TRUE(port.wasCalled()) << follower.complaints();
    }
}

TEST_F(Converter, NoNameIsTakenForAnOptionOrAProtocol) {
    Video{.frames = 5}.writeTo("C:\\a.avi");
    for (const std::string name : {"-y.avi", "concat:a|b.avi", "a%03d.avi"}) {
        std::filesystem::copy(places.machine("home/a.avi"), places.machine("home/" + name));
        const std::string source = files::fromMachine(places.machine("home/" + name));
        Conversion conversion(programs, source, recipe, source + ".out");
        finish(conversion);
        EXPECT_EQ(conversion.frames(), 5) << name;
        EXPECT_TRUE(conversion.keep()) << conversion.failure();
        EXPECT_EQ(factsOf(source + ".out").picture.value().frames, 5) << name;
    }
}

TEST_F(Converter, AFileThatWasCutOffConvertsWithComplaints) {
    Video{.beep = -1, .options = "-g 1"}.writeTo("C:\\a.avi");
    const std::string whole = files::read("C:\\a.avi");
    ASSERT_TRUE(files::write("C:\\a.avi", whole.substr(0, whole.find("00dc", whole.size() * 3 / 4) + 90)));
    EXPECT_LT(factsOf("C:\\a.avi").picture.value().frames, 50);
    Conversion conversion(programs, "C:\\a.avi", recipe, "C:\\out");
    finish(conversion);
    EXPECT_EQ(conversion.failure(), "");
    EXPECT_GT(conversion.seconds(), 0.5);
    EXPECT_THAT(conversion.complaints(), AllOf(Not(testing::IsEmpty()), Each(Not(HasSubstr(" @ 0x")))));
}

TEST_F(Converter, AHaltedConversionLeavesTheOlderFileAndNothingElse) {
    Video{}.writeTo("C:\\a.avi");
    ASSERT_TRUE(files::write("C:\\out", "older"));
    {
        Conversion endless(programs, "C:\\a.avi", {"-vf", "loop=-1:10,realtime", "-an", "-f", "avi"}, "C:\\out");
        while (endless.frames() == 0) ASSERT_FALSE(endless.advance(1s)) << endless.failure();
        EXPECT_FALSE(endless.keep());
    }
    EXPECT_EQ(files::read("C:\\out"), "older");
    EXPECT_EQ(filesAtHome(), 2U);
}

TEST_F(Converter, WhatAKilledEditorLeftGoesWithTheNextConversion) {
    Video{}.writeTo("C:\\a.avi");
    ASSERT_TRUE(files::write("C:\\out", "older"));
    const pid_t editor = ::fork();
    if (editor == 0) {
        Conversion endless(programs, "C:\\a.avi", {"-vf", "loop=-1:10,realtime", "-an", "-f", "avi"}, "C:\\out");
        while (endless.frames() == 0 && !endless.advance(1s)) continue;
        ::raise(SIGKILL);
    }
    ASSERT_EQ(::waitpid(editor, nullptr, 0), editor);
    EXPECT_EQ(files::read("C:\\out"), "older");
    EXPECT_EQ(files::list("C:\\").size(), 2U) << "no listing shows it";

    Conversion again(programs, "C:\\a.avi", recipe, "C:\\out");
    finish(again);
    EXPECT_TRUE(again.keep());
    EXPECT_EQ(filesAtHome(), 2U);
}

TEST_F(Converter, SaysWhyItCannotStart) {
    const Conversion nowhere(programs, "C:\\a.avi", recipe, "C:\\missing\\out");
    EXPECT_FALSE(nowhere.started());
    EXPECT_THAT(nowhere.failure(), HasSubstr("missing/out"));

    programs = {"no-ffmpeg", "no-ffprobe"};
    EXPECT_TRUE(factsOf("C:\\a.avi").lacksProgram);
    const Conversion without(programs, "C:\\a.avi", recipe, "C:\\out");
    EXPECT_FALSE(without.started());
    EXPECT_THAT(without.failure(), HasSubstr("ffmpeg is not installed"));
}
