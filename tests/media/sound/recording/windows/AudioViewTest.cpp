#include "media/sound/recording/windows/AudioView.h"

#include "tests/media/sound/recording/windows/InStudio.h"
#include "tests/support/SoundServer.h"

using questions::Answer;

namespace {

class AudioView : public InStudio {
  protected:
    void open(const std::function<void(QWidget&)>& work) {
        inDialog([&](QWidget& form) {
            lists = form.findChildren<QListWidget*>();
            work(form);
            press(form, "Exit");
        });
        showAudioView(outside, input);
    }
    // Pause and Stop stand in the frames of the players too.
    static const QWidget& recorder(const QWidget& form) { return *buttonOf(form, "Record")->parentWidget(); }
    static ui::TextBox& name(const QWidget& form) { return box(form, "Select a filename to save your recording"); }

    ScriptedInput input;
    QList<QListWidget*> lists;
};

}  // namespace

TEST_F(AudioView, RecordsWithAPauseIntoOneFileByKeyboardAlone) {
    put(outside + "a.wav"), put(outside + "Z.wav");
    open([&](QWidget& form) {
        const auto after = [&](const Samples& heard, const char* button) {
            input.heard = bytesOf(heard);
            tabTo(buttonOf(recorder(form), button));
            key(Qt::Key_Space);
        };
        EXPECT_EQ(linesOf(*lists[1]), "<None available>");
        for (const char* list : {"Mono or Stereo", "Number of Bits"}) {
            tabTo(&fieldOf<QComboBox>(form, list));
            key(Qt::Key_Up);
        }
        after({}, "Record");
        EXPECT_EQ(input.started, " 44100 1");
        after(Samples(4410, 256), "Record");
        after({512}, "Pause");
        EXPECT_TRUE(shows(form, "Pause"));
        after(Samples(20000, -256), "Record");
        after({768}, "Stop");
        EXPECT_TRUE(shows(recorder(form), "Stopped") && shows(form, "00:00:00:10"));
        EXPECT_EQ(linesOf(*lists[0]), "TestRecord.wav|Z.wav|a.wav");
    });
    EXPECT_EQ(dataOf(outside + "TestRecord.wav"), std::string(4410, '\x81') + "\x82\x83");
}

TEST_F(AudioView, ChecksTheNameAndExitCompletesTheFile) {
    put(outside + "old.wav", "older");
    open([&](QWidget& form) {
        for (const auto& [typed, text] :
             {std::pair("  ", "No file name entered."), {"..\\x", "Invalid Sound Name."}, {" old ", "replace this"}}) {
            name(form).setText(typed);
            user.expect(text, Answer::No);
            press(form, "Record");
        }
        EXPECT_EQ(files::read(outside + "old.wav"), "older");
        user.expect("replace this", Answer::Yes);
        press(form, "Record");
        input.heard = "abcd";
    });
    EXPECT_EQ(input.started, " 44100 2");
    EXPECT_FALSE(input.isRunning);
    EXPECT_EQ(dataOf(outside + "old.wav"), "abcd");
}

TEST_F(AudioView, EachListPlaysItsChosenFile) {
    SoundServer server;
    server.start();
    put(outside + "a.ogg", waveFile(61000)), put(outside + "b.ogg", waveFile(122000));
    open([&](QWidget&) {
        const QWidget &waves = *lists[0]->parentWidget(), &others = *lists[1]->parentWidget();
        press(waves, "Play");  // with nothing to choose
        press(others, "Play");
        EXPECT_TRUE(comesToShow(others, "00:01:01:00") && comesToShow(others, "Playing"));
        press(others, "Pause");
        EXPECT_TRUE(comesToShow(others, "Pause"));
        lists[1]->setCurrentRow(1);
        lists[1]->setFocus();
        key(Qt::Key_Return);
        EXPECT_TRUE(comesToShow(others, "00:02:02:00")) << "not the paused one";
        EXPECT_FALSE(shows(waves, "Playing"));
    });
}
