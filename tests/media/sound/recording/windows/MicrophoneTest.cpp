// The real road of the sound: a server of the test's own, the listening program, the window, the file.
#include <sys/wait.h>
#include <unistd.h>

#include "media/sound/recording/Recording.h"
#include "media/sound/recording/windows/RecordingDialog.h"
#include "platform/media/ServerInput.h"
#include "platform/ui/LoadedLibrary.h"
#include "tests/media/sound/recording/windows/InStudio.h"
#include "tests/support/SoundServer.h"

namespace {

// No sample is 0 and none comes twice soon, so silence around it and a gap in it both show.
std::string speech(double seconds) {
    Samples samples(static_cast<std::size_t>(seconds * 44100) * 2);
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = static_cast<std::int16_t>(i % 30011 + 1);
    return bytesOf(samples);
}

class Microphone : public InStudio {
  protected:
    // What is played into the room, the microphone hears.
    void plug() {
        server.start({"module-null-sink sink_name=room format=s16le rate=44100 channels=2 norewinds=1",
                      "module-remap-source source_name=mic master=room.monitor "
                      "source_properties=device.description=Headset"});
    }
    // Returns when all has been said, and lets no events run meanwhile.
    void say(const std::string& sound) {
        runCommand("pacat --device=room --format=s16le --rate=44100 --channels=2 --latency-msec=2000 " +
                   files::toMachine(put("T:\\speech", sound)));
    }
    void whileRecording(const std::function<void(QWidget&)>& work) {
        inDialog([&](QWidget& form) {
            box(form, "i) Sound Name:").setText("take");
            box(form, "Samplerate:").setText("44100");
            inDialog([](QWidget& chooser) { press(chooser, "OK"); });
            form.findChild<QCheckBox*>()->click();
            press(form, "Record");
            work(form);
            press(form, "Exit");
        });
        modImageManip::gaudioManip_View("C:\\Media");
    }
    // The take without the silence around it.
    std::string spoken() const {
        const std::string data = dataOf(take);
        const std::size_t start = data.find_first_not_of('\0');
        if (start == std::string::npos) return {};
        return data.substr(start, (data.find_last_not_of('\0') | 1) + 1 - start);
    }
    // The process that hears the microphone; 0 when none does.
    static int listener() {
        const std::string streams = runCommand("pactl list source-outputs"), key = "application.process.id = \"";
        return streams.find(key) == std::string::npos ? 0 : std::stoi(streams.substr(streams.find(key) + key.size()));
    }
    void expectLoss(const std::function<void()>& mishap) {
        plug();
        whileRecording([&](QWidget& form) {
            say(speech(0.3));
            const long long size = files::size(take);
            EXPECT_TRUE(comes([&] { return files::size(take) > size && spoken().size() == speech(0.3).size(); }));
            mishap();
            EXPECT_TRUE(comesToTell("The recording device was lost."));
            EXPECT_TRUE(isEnabled(form, "Start recording"));
        });
        EXPECT_TRUE(spoken() == speech(0.3));
    }

    SoundServer server;
    const std::string take = outside + "take.WAV";
};

}  // namespace

TEST_F(Microphone, NoSampleIsLostWhileTheWindowIsBlockedNorJustBeforeTheStop) {
    plug();
    const std::string sound = speech(7);  // more than the pipe holds
    whileRecording([&](QWidget& form) {
        say(sound);
        press(form, "Stop recording");
        EXPECT_TRUE(comes([] { return listener() == 0; }));
    });
    EXPECT_EQ(spoken().size(), sound.size());
    EXPECT_TRUE(spoken() == sound);
}

TEST_F(Microphone, WhenItIsPulledNoOtherDeviceIsRecorded) {
    expectLoss([] { runCommand("pactl unload-module module-remap-source"); });
}

TEST_F(Microphone, TheTakeOutlivesTheServer) {
    expectLoss([this] { server.send(SIGKILL); });
}

TEST_F(Microphone, TheTakeOutlivesTheListeningProgram) {
    expectLoss([] {
        ASSERT_GT(listener(), 0);
        ::kill(listener(), SIGKILL);
    });
}

TEST_F(Microphone, TheTakeOutlivesTheEditorAndNobodyGoesOnListening) {
    plug();
    const pid_t editor = ::fork();
    ASSERT_GE(editor, 0);
    if (editor == 0) {
        ServerInput input(ui::besideLibraries("brisa_listener"));
        Recording recording(input);
        if (recording.clsRecorder.SelectDevice(0) && recording.start(take, 44100, 2)) {
            for (; recording.isRunning(); ::usleep(25000)) recording.advance();
        }
        std::_Exit(1);
    }
    EXPECT_TRUE(comes([&] { return files::size(take) > 1000; }));
    say(speech(1));
    const long long whenSaid = files::size(take);
    EXPECT_TRUE(comes([&] { return files::size(take) > whenSaid + 176400 / 2; }));
    const int program = listener();
    ::kill(editor, SIGKILL);
    ::waitpid(editor, nullptr, 0);

    EXPECT_NE(program, 0);
    EXPECT_TRUE(comes([] { return listener() == 0; }));
    const Samples heard = decoded(take, 1);
    EXPECT_NE(bytesOf(heard).find(speech(1)), std::string::npos);
}

TEST_F(Microphone, IsTheOnlyDeviceAndKeepsItsBalance) {
    plug();
    runCommand("pactl set-source-volume mic 80000 40000");
    ServerInput input(ui::besideLibraries("brisa_listener"));
    WaveInRecorder recorder(input);
    ASSERT_EQ(recorder.DeviceCount(), 1) << "monitors are none";
    EXPECT_EQ(recorder.DeviceName(0), "Headset");
    ASSERT_TRUE(recorder.SelectDevice(0) && recorder.SelectMixerLine(0));
    for (const int volume : {0, 20000, 65535}) recorder.setMixerLineVolume(volume);
    EXPECT_EQ(input.devices().at(0).volumes, (std::vector{65536, 32768}));
    EXPECT_FALSE(input.setPort("mic", "none"));
    EXPECT_FALSE(input.start("gone", 44100, 2));
    EXPECT_TRUE(input.start("", 8000, 1)) << "the server's default";
}

TEST_F(Microphone, WithoutAServerOrWithOneThatHangsTheWindowOpensAndSaysSo) {
    put(outside + "a.wav");
    for (const bool hangs : {false, true}) {
        if (hangs) plug(), server.send(SIGSTOP);
        user.expect("necessary hardware").pick("C:\\Media");
        inDialog([](QWidget& form) {
            EXPECT_EQ(linesOf(*form.findChild<QListWidget*>()), "a.wav");
            EXPECT_TRUE(isEnabled(form, "Play"));
            press(form, "Exit");
        });
        modImageManip::gAudioManip_GetPath();
    }
}
