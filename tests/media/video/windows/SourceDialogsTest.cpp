// The dialogs for a video file and for an embed code.
#include <QClipboard>

#include "media/video/windows/EmbedDialog.h"
#include "media/video/windows/VideoFileDialog.h"
#include "platform/ui/TextBox.h"
#include "tests/media/windows/InProject.h"
#include "tests/support/Listener.h"
#include "tests/support/SoundServer.h"
#include "tests/support/Videos.h"

namespace {

constexpr int kPatience = 60000;

class VideoFileDialog : public InProject {
  protected:
    bool edit(const std::function<void(QWidget&)>& work) {
        inDialog(work);
        return editVideoFile(video, place);
    }
    // The programs that the test has started and that play this file.
    static int playersOf(const std::string& path) {
        int count = 0;
        QFile children(QString("/proc/self/task/%1/children").arg(QCoreApplication::applicationPid()));
        EXPECT_TRUE(children.open(QIODevice::ReadOnly));
        for (const QByteArray& child : children.readAll().simplified().split(' ')) {
            QFile words("/proc/" + child + "/cmdline");
            count += !child.isEmpty() && words.open(QIODevice::ReadOnly) &&
                     words.readAll().contains(onMachine(path).toUtf8());
        }
        return count;
    }
    static bool comesToPlay(const std::string& path) {
        return QTest::qWaitFor([&] { return playersOf(path) == 1; }, kPatience);
    }

    SoundServer server;
    JukeboxItem video{{.iOrder = 3, .stPath = "old.avi", .stThumbnail = " thumb.png", .stToolTip = "Tip", .iWidth = 7},
                      {{.lngOccursAt = 9, .stImageFile = "late.png"}, {.lngOccursAt = 2, .stImageFile = "early.png"}}};
    const JukeboxItem given = video;
};

ui::TextArea& codeBox(const QWidget& form) {
    return fieldOf<ui::TextArea>(form, "Please enter the embed code for the video");
}

}  // namespace

TEST_F(VideoFileDialog, TakesAFileAndSubtitlesForANewItem) {
    user.pick(put(outside + "drill.wmv"));
    EXPECT_TRUE(edit([](QWidget& form) {
        EXPECT_TRUE(shows(form, "old.avi"));
        EXPECT_FALSE(isEnabled(form, "OK"));
        press(form, "Reset");
        EXPECT_FALSE(isEnabled(form, "OK") || isEnabled(form, "Preview"));
        press(form, "Browse");
        EXPECT_TRUE(shows(form, "drill.wmv") && isEnabled(form, "Preview"));
        through(form, "Transcript  Subtitles", [](QWidget& transcript) {
            transcript.findChild<ui::TextArea*>()->setText("[ 00:00:01.000 ] Hello");
            press(transcript, "OK");
        });
        press(form, "OK");
    }));
    JUKEBOXItemRecord expected = given.item;
    expected.stPath = "drill.wmv";
    expected.stSubtitles = "[ 00:00:01.000 ] Hello";
    EXPECT_EQ(video.item, expected);
    EXPECT_EQ(video.pictures[1].iOrder, 2);
    EXPECT_EQ(video.pictures[2].iOrder, 1);
    EXPECT_TRUE(files::exists(project.ImagesUser + "drill.wmv"));
    EXPECT_EQ(lastFolder, project.ImagesUser);
}

TEST_F(VideoFileDialog, ChangesNothingWithoutOK) {
    for (const auto& leave : kWaysToCancel) {
        user.pick(put(outside + "drill.wmv"));
        EXPECT_FALSE(edit([&](QWidget& form) {
            press(form, "Browse");
            leave(form);
        }));
        EXPECT_EQ(video.item, given.item);
        EXPECT_EQ(video.pictures, given.pictures);
    }
}

TEST_F(VideoFileDialog, KeepsTheOldNameWhenTheCopyFails) {
    user.pick(outside + "gone.avi").expect("Could not copy");
    edit([](QWidget& form) {
        press(form, "Browse");
        EXPECT_TRUE(shows(form, "old.avi"));
        EXPECT_FALSE(isEnabled(form, "OK"));
        form.close();
    });
}

TEST_F(VideoFileDialog, PlaysEachKindOfVideoToItsEnd) {
    server.start();
    for (const char* name : {"a.mpg", "a.mov", "a.avi", "a.wmv"}) {
        videos::Video{.frames = 10, .beep = 0}.writeTo(project.ImagesUser + name);
        video.item.stPath = name;
        edit([&](QWidget& form) {
            QPushButton* const preview = buttonOf(form, "Preview");
            preview->click();
            EXPECT_EQ(plain(preview->text()), "Stop") << name;
            EXPECT_TRUE(QTest::qWaitFor([&] { return plain(preview->text()) == "Preview"; }, kPatience)) << name;
            form.close();
        });
    }
}

TEST_F(VideoFileDialog, StopsTheSoundWhenTheUserTurnsToSomethingElse) {
    server.start();
    const std::string path = put(project.ImagesUser + "old.avi", waveFile(120000));
    const std::function<void(QWidget&)> stops[] = {
        [](QWidget& form) { press(form, "Stop"); }, [](QWidget& form) { press(form, "Reset"); },
        [](QWidget& form) { through(form, "Transcript  Subtitles", &QWidget::close); },
        [&](QWidget& form) {
            user.pick(put(outside + "drill.wmv"));
            press(form, "Browse");
        }};
    for (const auto& stop : stops) {
        edit([&](QWidget& form) {
            QPushButton* const preview = buttonOf(form, "Preview");
            preview->click();
            EXPECT_TRUE(comesToPlay(path));
            stop(form);
            EXPECT_EQ(playersOf(path), 0);
            EXPECT_EQ(plain(preview->text()), "Preview");
            form.close();
        });
    }
    edit([&](QWidget& form) {
        press(form, "Preview");
        EXPECT_TRUE(comesToPlay(path));
        press(form, "Cancel");
    });
    EXPECT_EQ(playersOf(path), 0);
}

TEST_F(VideoFileDialog, TellsOfWhatItCannotPlay) {
    server.start();
    put(project.ImagesUser + "damaged.avi", std::string(5000, 'x'));
    put(project.Images + "private.avi", waveFile(120000));
    const Listener port;
    put(project.ImagesUser + "list.m3u8", videos::playlistsAt(port.host).front());
    for (const char* name : {"missing.avi", "damaged.avi", "..\\private.avi", "list.m3u8"}) {
        video.item.stPath = name;
        const std::size_t told = user.expect("Unable to play").asked().size();
        edit([&](QWidget& form) {
            press(form, "Preview");
            EXPECT_TRUE(QTest::qWaitFor([&] { return user.asked().size() > told; }, kPatience)) << name;
            EXPECT_TRUE(isEnabled(form, "Preview"));
            form.close();
        });
    }
    EXPECT_FALSE(port.wasCalled());
}

TEST(EmbedDialog, ReturnsTheCodeAsTypedOrPasted) {
    std::string code = "  ";
    inDialog([](QWidget& form) {
        EXPECT_FALSE(buttonOf(form, "OK")->isEnabled());
        QApplication::clipboard()->setText(" <object>\n</object>");
        press(form, "Paste");
        for (const char* blank : {"", "   "}) {
            QApplication::clipboard()->setText(blank);
            press(form, "Paste");
        }
        QTest::keyClick(&codeBox(form), Qt::Key_Return);
        QTest::keyClick(&codeBox(form), Qt::Key_Space);
        press(form, "OK");
    });
    EXPECT_TRUE(editEmbedCode(code));
    EXPECT_EQ(code, " <object>\r\n</object>\r\n ");
}

TEST(EmbedDialog, ChangesNothingWithoutOK) {
    for (const auto& leave : kWaysToCancel) {
        std::string code = "<old>";
        inDialog([&](QWidget& form) {
            EXPECT_TRUE(buttonOf(form, "OK")->isEnabled());
            QTest::keyClicks(&codeBox(form), "new");
            EXPECT_EQ(codeBox(form).text(), "new") << "the old code was selected";
            leave(form);
        });
        EXPECT_FALSE(editEmbedCode(code));
        EXPECT_EQ(code, "<old>");
    }
}
