#include <csignal>

#include "media/video/windows/FlashStudio.h"
#include "media/video/windows/MoviePreview.h"
#include "media/video/windows/MovieView.h"
#include "platform/media/SwfHeader.h"
#include "platform/ui/ItemViews.h"
#include "platform/ui/TextBox.h"
#include "tests/media/video/Movies.h"
#include "tests/media/windows/InProject.h"
#include "tests/support/SoundServer.h"

namespace {

using questions::Answer;

bool soon(const std::function<bool()>& condition) {
    return QTest::qWaitFor(condition, 60000);
}

class VideoStudio : public InProject {
  protected:
    // Both press "Exit" afterwards.
    void inView(const std::function<void(QWidget&)>& work) {
        inDialog(thenExit(work));
        modImageManip::gMovieManip_View(outside, programs);
    }
    void inStudio(const Movie& movie, const std::function<void(QWidget&)>& work) {
        inDialog(thenExit(work));
        modTools::gDisplay_FlashStudio(outside, movie);
    }
    static std::function<void(QWidget&)> thenExit(const std::function<void(QWidget&)>& work) {
        return [work](QWidget& form) {
            work(form);
            if (form.isVisible()) press(form, "Exit");
        };
    }

    // -1 without a picture.
    static int numberOn(const QWidget& form) {
        const QImage picture = form.findChild<MoviePreview*>()->pixmap().toImage().convertedTo(QImage::Format_RGB888);
        if (picture.isNull()) return -1;
        return numberIn({reinterpret_cast<const char*>(picture.constBits()), 3UL * picture.width()}, picture.width());
    }
    static bool showsSoon(const QWidget& form, const QString& text) {
        return soon([&] { return shows(form, text); });
    }
    static void click(const QWidget& form, int row) {
        auto* const list = form.findChild<ui::ListView*>();
        QTest::mouseClick(list->viewport(), Qt::LeftButton, {},
                          list->visualItemRect(list->topLevelItem(row - 1)).center());
    }
    static void type(Qt::Key key) { QTest::keyClick(QApplication::focusWidget(), key); }

    // Lines of the shell that note their process and never end, and the process that has reached them.
    std::string hanging() const { return "echo $$ >" + places.machine("temporary/id") + "; exec sleep 600"; }
    static int hangingProcess() {
        EXPECT_TRUE(soon([] { return files::size("T:\\id") > 0; }));
        const int id = std::stoi(files::read("T:\\id"));
        EXPECT_TRUE(files::removeFile("T:\\id"));
        return id;
    }
    static bool goesSoon(int id) {
        return soon([id] { return ::kill(id, 0) != 0; });
    }

    SoundServer sound;  // not started: there is no device
    converter::Programs programs;
    const std::string target = outside + "out.swf";
};

}  // namespace

TEST_F(VideoStudio, TheViewPlaysTheSelectedMovieAndPlaysItAgainAtAClick) {
    videos::Video{.frames = 20, .rate = "30000/1001"}.writeTo(outside + "A.MOV");
    put(outside + "b.avi", "no video");
    inView([&](QWidget& form) {
        ASSERT_TRUE(showsSoon(form, "Total Frame: 20"));
        for (const char* line : {"A.MOV", "Height: 64", "Width: 128", "Frame Rate: 30"}) EXPECT_TRUE(shows(form, line));
        EXPECT_TRUE(soon([&] { return numberOn(form) == 19; }));
        click(form, 1);
        EXPECT_NE(numberOn(form), 19);
        EXPECT_TRUE(soon([&] { return numberOn(form) == 19; }));

        type(Qt::Key_Down);
        ASSERT_TRUE(showsSoon(form, "Total Frame: 0"));
        EXPECT_EQ(numberOn(form), -1);
        user.expect("Unable to convert this file.");
        type(Qt::Key_Return);
    });
}

TEST_F(VideoStudio, ACountThatNobodyNeedsIsEnded) {
    put(outside + "a.avi");
    put(outside + "b.avi");
    programs.ffprobe = programOf("endless", hanging());
    int second = 0;
    inView([&](QWidget& form) {
        const int first = hangingProcess();
        EXPECT_FALSE(isEnabled(form, "Convert File to Flash"));
        click(form, 2);
        EXPECT_TRUE(goesSoon(first));
        second = hangingProcess();
    });
    EXPECT_TRUE(goesSoon(second));
}

TEST_F(VideoStudio, WithoutTheConverterTheViewSaysSoOnce) {
    user.expect("No Movie files found in folder.");
    modImageManip::gMovieManip_View(outside);

    put(outside + "a.avi");
    programs = {"no-ffmpeg", "no-ffprobe"};
    user.expect("without the program ffmpeg");
    inView([&](QWidget& form) {
        EXPECT_TRUE(showsSoon(form, "Total Frame: 0"));
        click(form, 1);
        EXPECT_TRUE(showsSoon(form, "Total Frame: 0"));
    });
}

TEST_F(VideoStudio, OnlyMoreFramesThanFlashHoldsBringAQuestion) {
    videos::Video{.frames = 256, .size = "16x16", .beep = -1}.writeTo("T:\\round.avi");
    for (const auto& [name, frames] : {std::pair("a.avi", "16000"), std::pair("b.avi", "40000")}) {
        runCommand("ffmpeg -nostdin -stream_loop -1 -i " + videos::named("T:\\round.avi") + " -c copy -frames " +
                   frames + " " + videos::named(outside + name));
    }
    inView([&](QWidget& form) {
        ASSERT_TRUE(showsSoon(form, "Total Frame: 16000"));
        through(form, "Convert File to Flash", thenExit([](QWidget&) {}));
        click(form, 2);
        ASSERT_TRUE(showsSoon(form, "Total Frame: 40000"));
        user.expect("Too Many Frames for Flash|A Flash video file can only have 16000 Frames.\n\nDo you", Answer::No);
        press(form, "Convert File to Flash");
        user.expect("Too Many Frames for Flash", Answer::Yes);
        through(form, "Convert File to Flash", thenExit([](QWidget& studio) {
                    studio.findChild<QSlider*>()->setValue(39000);
                    EXPECT_TRUE(shows(studio, "Current Frame: 39000"));
                    EXPECT_TRUE(soon([&] { return numberOn(studio) == 39000 % 256; }));
                }));
    });
}

TEST_F(VideoStudio, ThePreviewAndTheSliderFollowEachOther) {
    inStudio(madeMovie(outside + "a.mpg", {.frames = 150}), [&](QWidget& form) {
        QSlider& slider = *form.findChild<QSlider*>();
        for (const int frame : {20, 90, 150}) slider.setValue(frame);
        EXPECT_TRUE(soon([&] { return numberOn(form) == 149; }));

        slider.setValue(100);
        QElapsedTimer time;
        time.start();
        press(form, "Play");
        EXPECT_TRUE(soon([&] { return slider.value() == 149; }));
        EXPECT_GE(time.elapsed(), 49 * 40);
        EXPECT_EQ(numberOn(form), 149);

        press(form, "Play");
        EXPECT_TRUE(soon([&] { return numberOn(form) > 0 && numberOn(form) < 149; }));
        press(form, "Pause");
        QTest::qWait(200);
        EXPECT_EQ(numberOn(form), slider.value());
        EXPECT_TRUE(shows(form, "Current Frame: " + QString::number(slider.value())));
        press(form, "Stop");
        EXPECT_EQ(slider.value(), 0);
        EXPECT_TRUE(soon([&] { return numberOn(form) == 0; }));
    });
}

TEST_F(VideoStudio, PlayStartsAgainAsSoonAsTheLastFrameStands) {
    inStudio(madeMovie(outside + "a.mpg"), [&](QWidget& form) {
        form.findChild<QSlider*>()->setValue(45);
        press(form, "Play");
        EXPECT_TRUE(soon([&] { return numberOn(form) == 49; }));
        press(form, "Play");
        EXPECT_TRUE(soon([&] { return numberOn(form) < 45; }));
    });
}

TEST_F(VideoStudio, ConvertsTheRangeThatWasTyped) {
    inStudio(madeMovie(outside + "a.wmv"), [&](QWidget& form) {
        EXPECT_EQ(fieldOf<ui::TextBox>(form, "End Frame:").text(), "50");
        fieldOf<ui::TextBox>(form, "Start Frame:").setText("50");
        user.expect("Incorrect frame sequence.");
        press(form, "Convert");
        ASSERT_TRUE(fieldOf<ui::TextBox>(form, "Start Frame:").hasFocus());
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(QApplication::focusWidget(), "1x0");
        user.pick("");
        type(Qt::Key_Return);
        EXPECT_TRUE(form.isVisible());
        user.pick(target).expect("Success|" + files::shown(target) + "\n\nFlash file created successfully.");
        type(Qt::Key_Return);
        EXPECT_FALSE(form.isVisible());
    });
    EXPECT_EQ(framesOfWholeSwf(target), 40);
}

TEST_F(VideoStudio, TheArrowsCountTheAttemptsAndLeaveWhatIsTypedToTheCheck) {
    inStudio(madeMovie(outside + "a.avi"), [&](QWidget& form) {
        EXPECT_FALSE(fieldOf<QAbstractSpinBox>(form, "Height:").isEnabled());
        auto& attempts = fieldOf<QAbstractSpinBox>(form, "Error Retry:");
        attempts.setFocus();
        for (const Qt::Key key : {Qt::Key_Down, Qt::Key_Down, Qt::Key_Down, Qt::Key_Up}) type(key);
        EXPECT_EQ(attempts.text(), "1");
        attempts.selectAll();
        QTest::keyClicks(&attempts, "40x000");
        EXPECT_EQ(attempts.text(), "40000");
        user.expect("Invalid Error Retry.");
        type(Qt::Key_Return);
    });
}

TEST_F(VideoStudio, CancelEscapeAndTheCloseBoxEndAConversionWithoutABox) {
    Movie movie = madeMovie(outside + "a.avi");
    movie.programs.ffmpeg =
        programOf("slow", "case \"$*\" in *' swf '*) echo frame=20; " + hanging() + ";; esac; exec ffmpeg \"$@\"");
    put(target, "older");
    const std::function<void(QWidget&)> ways[] = {[](QWidget&) { type(Qt::Key_Space); },
                                                  [](QWidget&) { type(Qt::Key_Escape); },
                                                  [](QWidget& form) { form.close(); }};
    inStudio(movie, [&](QWidget& form) {
        for (const auto& cancel : ways) {
            QTimer watching;
            QObject::connect(&watching, &QTimer::timeout, [&] {
                if (form.findChild<QProgressBar*>()->value() != 30 || files::size("T:\\id") == 0) return;
                watching.stop();
                EXPECT_FALSE(isEnabled(form, "Play") || isEnabled(form, "Exit"));
                cancel(form);
            });
            watching.start(10);
            user.pick(target);
            press(form, "Convert");
            EXPECT_TRUE(goesSoon(hangingProcess()));
            ASSERT_TRUE(form.isVisible() && isEnabled(form, "Convert"));
            EXPECT_FALSE(shows(form, "Converting Please Wait..."));
        }
    });
    EXPECT_EQ(files::read(target), "older");
    EXPECT_EQ(everythingIn(outside), 2U);
}

TEST_F(VideoStudio, TheSoundJoinsThePictureWhereItPlays) {
    sound.start();
    MoviePreview preview({64, 32});
    preview.open(madeMovie(outside + "a.avi", {.frames = 5000, .size = "16x16"}));
    ui::Player& player = *preview.findChild<ui::Player*>();
    bool hasJoined = false;
    QObject::connect(&player, &ui::Player::positionChanged, [&](long long position) {
        hasJoined |= std::abs(position - 40LL * preview.currentFrame()) < 500;
    });
    preview.goTo(2500);
    preview.play();
    EXPECT_TRUE(soon([&] { return hasJoined; }));
    preview.pause();
    EXPECT_TRUE(soon([&] { return player.state() == ui::Player::State::Paused; }));
}
