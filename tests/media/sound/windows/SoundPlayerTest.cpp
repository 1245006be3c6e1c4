// Plays through a sound server of the test's own, whose one device swallows the sound.
#include "media/sound/windows/SoundPlayer.h"

#include "tests/media/windows/InProject.h"
#include "tests/support/SoundServer.h"

namespace {

constexpr int kPatience = 60000;

class SoundPlayer : public InProject {
  protected:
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

    SoundServer server;
};

}  // namespace

TEST_F(SoundPlayer, PlaysPausesAndStops) {
    server.start();
    listenTo(waveFile(125250), [](QWidget& form) {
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
    server.start();
    // The last one crashes the decoder.
    for (const std::string& bytes :
         {std::string(), std::string(5000, 'x'), waveFile(100).substr(0, 30), waveFile(2000, 255)}) {
        listenTo(bytes, [&](QWidget&) { EXPECT_TRUE(comesToTell("Unable to play sound #1.wav")) << bytes.size(); });
    }
}

TEST_F(SoundPlayer, TellsOnceThatThereIsNoDevice) {
    listenTo(waveFile(100), [&](QWidget& form) {
        EXPECT_TRUE(comesToTell("no sound device"));
        EXPECT_FALSE(isEnabled(form, "Play"));
        for (const char* button : {"Pause", "Stop"}) press(form, button);
    });
}
