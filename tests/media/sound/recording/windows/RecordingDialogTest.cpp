#include "media/sound/recording/windows/RecordingDialog.h"

#include <gmock/gmock.h>

#include "media/sound/meters/windows/Drawing.h"
#include "media/sound/recording/AudioSettings.h"
#include "tests/media/sound/recording/windows/InStudio.h"
#include "tests/support/SoundServer.h"

using questions::Answer;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class RecordingDialog : public InStudio {
  protected:
    ~RecordingDialog() override { modTools::gstAudioInputDevice.clear(); }

    void open(const std::function<void(QWidget&)>& work) {
        inDialog([&](QWidget& form) {
            work(form);
            form.close();
        });
        modImageManip::gDisplay_AudioView(folder, input);
    }
    static ui::TextBox& name(const QWidget& form) { return box(form, "i) Sound Name:"); }
    static QComboBox& list(const QWidget& form, const char* caption) { return fieldOf<QComboBox>(form, caption); }
    static QListWidget& files(const QWidget& form) { return *form.findChild<QListWidget*>(); }
    static QSlider& slider(const QWidget& form, const char* name) {
        const auto all = form.findChildren<QSlider*>();
        return **std::ranges::find(all, name, &QWidget::accessibleName);
    }
    // Those of Play, Pause and Stop that can be pressed.
    static std::string playable(const QWidget& form) {
        std::string captions;
        for (const char* caption : {"Play", "Pause", "Stop"}) captions += isEnabled(form, caption) ? caption : "";
        return captions;
    }
    // The width of each meter's bar, in tenths.
    static std::vector<int> meters(const QWidget& form) {
        std::vector<int> tenths;
        for (QFrame* frame : form.findChildren<QFrame*>()) {
            if (!dynamic_cast<LevelMeter*>(frame)) continue;
            const QImage face = frame->grab(frame->contentsRect()).toImage();
            int width = 0;
            while (width < face.width() && face.pixelColor(width, 5).saturation() > 200) ++width;
            tenths.push_back(qRound(10.0 * width / face.width()));
        }
        return tenths;
    }

    ScriptedInput input;
    std::string folder = outside;
};

}  // namespace

TEST_F(RecordingDialog, RecordsATakeByKeyboardAloneAndListsIt) {
    put(folder + "b.wav"), put(folder + "A.mp3"), put(folder + "notes.txt");
    Samples samples;
    for (int frame = 0; frame < 66150; ++frame) samples.insert(samples.end(), {16384, -3277});
    open([&](QWidget& form) {
        EXPECT_FALSE(isEnabled(form, "Record"));
        tabTo(&name(form));
        type("a take");
        tabTo(&box(form, "Samplerate:"));
        type("4x41009");
        key(Qt::Key_Tab);
        inDialog([](QWidget& chooser) {
            takeKeyboard(chooser);
            key(Qt::Key_Escape);
        });
        key(Qt::Key_Space);  // stereo
        takeKeyboard(form);
        key(Qt::Key_Return);

        EXPECT_EQ(input.started, "usb 44100 2");
        EXPECT_EQ(name(form).text(), "a take.WAV");
        EXPECT_FALSE(name(form).isEnabled() || list(form, "i) Device:").isEnabled());
        input.heard = bytesOf(samples);
        EXPECT_TRUE(comesToShow(form, "Filesize: 250 KB"));
        EXPECT_TRUE(shows(form, "Length: 0:01"));
        EXPECT_TRUE(comes([&] { return meters(form) == std::vector{5, 1}; }));
        key(Qt::Key_Space);

        EXPECT_TRUE(isEnabled(form, "Start recording"));
        EXPECT_TRUE(shows(form, "Filesize: 0 Bytes") && shows(form, "Length: 0:00"));
        EXPECT_EQ(linesOf(files(form)), "A.mp3|a take.WAV|b.wav");
    });
    EXPECT_EQ(dataOf(folder + "a take.WAV"), bytesOf(samples));
}

TEST_F(RecordingDialog, TheChooserOffersWhatBrowsersPlayAndAnMp3TakeIsBare) {
    open([&](QWidget& form) {
        name(form).setText("talk");
        through(form, "Select Format", [](QWidget& chooser) {
            EXPECT_EQ(chooser.findChild<QListWidget*>()->currentItem()->text(), "PCM - 44.1 kHz 16 Bit Stereo");
            EXPECT_TRUE(shows(chooser, "Podcasts take MP3 only"));
            takeKeyboard(chooser);
            key(Qt::Key_End);
            key(Qt::Key_Return);
        });
        EXPECT_EQ(box(form, "Format:").text(), "MPEG Layer-3 - 22.05 kHz 32 kbit/s Mono");
        press(form, "Record");
        input.heard = tone(1, 22050);
    });
    EXPECT_EQ(files::start(folder + "talk.MP3", 2), "\xFF\xF3");
}

TEST_F(RecordingDialog, EveryWayOutEndsTheRecordingAndCompletesTheFile) {
    const std::function<void(QWidget&)> ways[] = {[](QWidget& form) { press(form, "Exit"); },
                                                  [](QWidget&) { key(Qt::Key_Escape); },
                                                  [](QWidget& form) { form.close(); }};
    for (const auto& leave : ways) {
        open([&](QWidget& form) {
            EXPECT_EQ(linesOf(files(form)), "<None available>");
            EXPECT_EQ(playable(form), "");
            name(form).setText("last.wav");
            press(form, "Record");
            input.heard = tone(0.1, 22050);
            leave(form);
            EXPECT_FALSE(input.isRunning || form.isVisible());
        });
        EXPECT_EQ(dataOf(folder + "last.wav").size(), 17640);
        EXPECT_TRUE(files::removeFile(folder + "last.wav"));
    }
}

TEST_F(RecordingDialog, WhatCannotStartLeavesTheOlderFileAndAnIdleWindow) {
    put(folder + "take.wav", "older");
    open([&](QWidget& form) {
        const auto refused = [&](const char* button, const char* text, Answer answer = Answer::Ok) {
            user.expect(text, answer);
            press(form, button);
            EXPECT_TRUE(name(form).isEnabled() && isEnabled(form, "Record")) << text;
        };
        name(form).setText("..\\take");
        refused("Record", "Invalid Sound Name.");
        name(form).setText("take");
        box(form, "Samplerate:").setText("96001");
        refused("Record", "Invalid Samplerate.");
        refused("Select Format", "Invalid Samplerate.");
        box(form, "Samplerate:").setText("8000");
        refused("Record", "do you wish to overwrite it?", Answer::No);
        input.obeys = false;
        user.expect("File Already Exists", Answer::Yes);
        refused("Record", "Could not start recording!");
    });
    EXPECT_EQ(files::read(folder + "take.wav"), "older");
}

TEST_F(RecordingDialog, WritesTheVolumeOnlyWhenTheSliderMovesAndRecordsNoDeviceInAnothersPlace) {
    input.present.push_back(soundCard());
    open([&](QWidget& form) {
        EXPECT_FALSE(name(form).isEnabled() || list(form, "ii) Source:").isEnabled()) << "the user must choose";
    });
    modTools::gstAudioInputDevice = "Sound card";
    open([&](QWidget& form) {
        QComboBox& lines = list(form, "ii) Source:");
        EXPECT_EQ(lines.currentText(), "Front Microphone");
        lines.setCurrentIndex(0);
        EXPECT_EQ(input.present[1].activePort, 0);
        EXPECT_THAT(lines.toolTip().toStdString(), HasSubstr("from an external source"));
        EXPECT_THAT(input.present[1].volumes, ElementsAre(98304, 49152));
        QTest::keyClick(&slider(form, "Volume"), Qt::Key_PageDown);
        EXPECT_THAT(input.present[1].volumes, ElementsAre(63536, 31768));
        EXPECT_TRUE(shows(form, "96%"));
        QTest::keyClick(&slider(form, "Volume"), Qt::Key_Left);
        EXPECT_TRUE(shows(form, "95%"));

        input.obeys = false;
        user.expect("Couldn't select mixer line!");
        lines.setCurrentIndex(1);
        input.present.erase(input.present.begin());
        user.expect("Couldn't select device!").expect("No device selected!");
        list(form, "i) Device:").setCurrentIndex(0);
        name(form).setText("take");
        press(form, "Record");
        EXPECT_EQ(input.started, "");
    });
}

TEST_F(RecordingDialog, AsksForAMissingFolderAndItsHiddenEffectsWork) {
    folder = "";
    open([&](QWidget& form) {
        name(form).setText("take");
        box(form, "Samplerate:").setText("44100");
        const auto switches = form.findChildren<QCheckBox*>();
        QCheckBox* const amplifier = *std::ranges::find(switches, "Amplifier", &QCheckBox::text);
        EXPECT_FALSE(amplifier->isVisible());
        amplifier->click();
        user.pick("").pick("C:\\Media");
        press(form, "Record");
        press(form, "Record");
        input.heard = bytesOf({20000});
    });
    EXPECT_EQ(dataOf(outside + "take.WAV"), bytesOf({28251, 28251}));
}

TEST_F(RecordingDialog, PlaysWithoutARecordingDeviceAndItsButtonsFollowThePlayer) {
    SoundServer server;
    server.start();
    put(folder + "a.wav", waveFile(600000)), put(folder + "b.wav", waveFile(200)), put(folder + "c.mp3", "no sound");
    input.present.clear();
    user.expect("Problem with recording|Sorry you don't appear to have the necessary hardware");
    open([&](QWidget& form) {
        const auto comesTo = [&](const char* buttons) { return comes([&] { return playable(form) == buttons; }); };
        QSlider& position = slider(form, "Position");
        tabTo(buttonOf(form, "Play"));
        key(Qt::Key_Space);
        ASSERT_TRUE(comes([&] { return position.value() > 0 && position.maximum() == 600000; }));
        files(form).setCurrentRow(1);
        EXPECT_EQ(playable(form), "PauseStop");
        key(Qt::Key_Space);
        ASSERT_TRUE(comesTo("PlayStop"));

        tabTo(&position);
        for (int step = 0; step < 3; ++step) key(Qt::Key_PageUp);
        const int moved = position.value();
        EXPECT_GT(moved, 180000);
        EXPECT_TRUE(comesTo("PauseStop")) << "a move plays on";
        EXPECT_TRUE(comes([&] { return position.value() > moved; }));
        position.setSliderDown(true);
        position.setSliderPosition(500000);
        position.setSliderDown(false);
        EXPECT_TRUE(comes([&] { return position.value() > 500000; }));
        press(form, "Stop");
        EXPECT_TRUE(shows(form, "0ms") && position.value() == 0 && !position.isEnabled());

        press(form, "Play");
        EXPECT_TRUE(comesTo("Play")) << "to its end";
        files(form).setCurrentRow(2);
        press(form, "Play");
        EXPECT_TRUE(comesToTell("Unable to play c.mp3"));
        EXPECT_EQ(playable(form), "Play");

        files(form).setCurrentRow(0);
        files(form).setFocus();
        key(Qt::Key_Return);
        EXPECT_TRUE(comesTo("PauseStop"));
    });
}
