// Plays through a sound server of the test's own, whose one device swallows the sound.
#include "media/windows/SoundPlayer.h"

#include "platform/player/Player.h"
#include "platform/ui/LoadedLibrary.h"
#include "tests/media/windows/InProject.h"

namespace {

constexpr int kPatience = 60000;

// One channel of 8000 samples a second.
std::string wave(int milliseconds) {
    const auto number = [](int value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    const int bytes = milliseconds * 16;
    return "RIFF" + number(36 + bytes) + "WAVEfmt " + number(16) + number(0x10001) + number(8000) + number(16000) +
           number(0x100002) + "data" + number(bytes) + std::string(bytes, '\1');
}

class SoundPlayer : public InProject, Player::Listener {
  protected:
    // Qt looks for the server once in a program's life, so it is there for all tests, and devices come and go.
    static void SetUpTestSuite() {
        folder_.emplace();
        const QString socket = folder_->filePath("socket");
        qputenv("PULSE_SERVER", ("unix:" + socket).toUtf8());
        server_.emplace().start("env", {"-i", "HOME=" + folder_->path(), "XDG_RUNTIME_DIR=" + folder_->path(),
                                        QStandardPaths::findExecutable("pulseaudio"), "-n", "--exit-idle-time=120",
                                        "-L", "module-native-protocol-unix auth-anonymous=1 socket=" + socket});
        ASSERT_TRUE(QTest::qWaitFor([] { return control({"info"}); }, kPatience));
    }
    static void TearDownTestSuite() {
        server_->kill();
        server_->waitForFinished();
        server_.reset();
        folder_.reset();
    }

    void plugDevice(bool plugged) {
        control({"unload-module", "module-null-sink"});
        if (plugged) control({"load-module", "module-null-sink", "norewinds=1"});
        const auto make = ui::loaded<decltype(makePlayer)>("player", "makePlayer");
        ASSERT_TRUE(QTest::qWaitFor([&] { return !!std::unique_ptr<Player>(make(*this)) == plugged; }, kPatience));
    }
    void listenTo(const std::string& bytes, const std::function<void(QWidget&)>& work) {
        inDialog([&](QWidget& form) {
            press(form, "Play");
            work(form);
            press(form, "OK");
        });
        playAudioFile(put(outside + "sound #1.wav", bytes));
    }
    static bool comesToShow(const QWidget& form, const QString& text) {
        return QTest::qWaitFor([&] { return shows(form, text); }, kPatience);
    }

  private:
    static bool control(const QStringList& words) {
        QProcess pactl;
        pactl.start("pactl", words);
        return pactl.waitForFinished() && pactl.exitCode() == 0;
    }
    void lengthKnown(long long) override {}
    void positionChanged(long long) override {}
    void stateChanged(Player::State) override {}
    void failed(const std::string&) override {}

    static inline std::optional<QTemporaryDir> folder_;
    static inline std::optional<QProcess> server_;
};

}  // namespace

TEST_F(SoundPlayer, PlaysPausesAndStops) {
    plugDevice(true);
    listenTo(wave(125250), [](QWidget& form) {
        EXPECT_TRUE(comesToShow(form, "00:02:05:25"));
        EXPECT_TRUE(comesToShow(form, "Playing"));
        EXPECT_TRUE(QTest::qWaitFor([&] { return !shows(form, "00:00:00:"); }, kPatience)) << "the first second";
        press(form, "Pause");
        EXPECT_TRUE(comesToShow(form, "Pause"));
        press(form, "Play");
        EXPECT_TRUE(comesToShow(form, "Playing"));
        EXPECT_FALSE(shows(form, "00:00:00:")) << "goes on where it was";
        press(form, "Stop");
        EXPECT_TRUE(comesToShow(form, "Close"));
        press(form, "Play");
        EXPECT_TRUE(comesToShow(form, "Playing"));
    });
}

TEST_F(SoundPlayer, TellsOnceOfAFileThatIsNoSound) {
    plugDevice(true);
    for (const std::string& bytes : {std::string(), std::string(5000, 'x'), wave(100).substr(0, 30)}) {
        user.expect("Unable to play sound #1.wav");
        const std::size_t told = user.asked().size();
        listenTo(bytes, [&](QWidget&) {
            EXPECT_TRUE(QTest::qWaitFor([&] { return user.asked().size() > told; }, kPatience)) << bytes.size();
        });
    }
}

TEST_F(SoundPlayer, TellsOnceThatThereIsNoDevice) {
    plugDevice(false);
    user.expect("no sound device");
    listenTo(wave(100), [](QWidget& form) {
        for (const char* button : {"Play", "Pause", "Stop"}) press(form, button);
    });
}
