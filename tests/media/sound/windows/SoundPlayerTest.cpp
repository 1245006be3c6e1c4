// Plays through a sound server of the test's own, whose one device swallows the sound.
#include "media/sound/windows/SoundPlayer.h"

#include "tests/media/windows/InProject.h"

namespace {

constexpr int kPatience = 60000;

// 8000 samples a second.
std::string wave(int milliseconds, int channels = 1) {
    const auto number = [](int value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    const int bytes = milliseconds * 16;
    return "RIFF" + number(36 + bytes) + "WAVEfmt " + number(16) + number(channels << 16 | 1) + number(8000) +
           number(16000) + number(0x100002) + "data" + number(bytes) + std::string(bytes, '\1');
}

class SoundPlayer : public InProject {
  protected:
    SoundPlayer() { qputenv("PULSE_SERVER", ("unix:" + socket_).toUtf8()); }
    ~SoundPlayer() override {
        server_.close();
        qunsetenv("PULSE_SERVER");
    }

    void plugDevice() {
        const QString home = onMachine("C:\\");
        // The modules are loaded in this order, so the device is there when the socket is.
        server_.start(
            "env", {"-i", "HOME=" + home, "XDG_RUNTIME_DIR=" + home, QStandardPaths::findExecutable("pulseaudio"), "-n",
                    "--exit-idle-time=120", "-L", "module-null-sink norewinds=1", "-L",
                    "module-native-protocol-unix auth-anonymous=1 socket=" + socket_});
        ASSERT_TRUE(QTest::qWaitFor([&] { return QFile::exists(socket_); }, kPatience));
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
    bool comesToTell(const std::string& text) {
        const std::size_t told = user.expect(text).asked().size();
        return QTest::qWaitFor([&] { return user.asked().size() > told; }, kPatience);
    }

  private:
    const QString socket_ = onMachine("T:\\sound");
    QProcess server_;
};

}  // namespace

TEST_F(SoundPlayer, PlaysPausesAndStops) {
    plugDevice();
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
    plugDevice();
    // The last one crashes the decoder.
    for (const std::string& bytes : {std::string(), std::string(5000, 'x'), wave(100).substr(0, 30), wave(2000, 255)}) {
        listenTo(bytes, [&](QWidget&) { EXPECT_TRUE(comesToTell("Unable to play sound #1.wav")) << bytes.size(); });
    }
}

TEST_F(SoundPlayer, TellsOnceThatThereIsNoDevice) {
    listenTo(wave(100), [&](QWidget& form) {
        EXPECT_TRUE(comesToTell("no sound device"));
        EXPECT_FALSE(isEnabled(form, "Play"));
        for (const char* button : {"Pause", "Stop"}) press(form, button);
    });
}
