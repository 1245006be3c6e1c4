// Videos and Flash films in the Preview tab, which does not wait for their web copies.
#include <gmock/gmock.h>

#include <QMdiArea>
#include <QMdiSubWindow>
#include <fstream>

#include "document/ProjectFile.h"
#include "editor/project/Converting.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/FilmCourse.h"
#include "tests/support/InBrowser.h"
#include "tests/support/Videos.h"

using testing::HasSubstr;

namespace {

class PreviewOfFilms : public InFrame {
  protected:
    // The converter waits for the file "go".
    PreviewOfFilms() {
        qunsetenv("XDG_CACHE_HOME");
        const std::string ffmpeg = files::toMachine("C:\\ffmpeg");
        std::ofstream(ffmpeg) << "#!/bin/sh\nuntil [ -e \"${0%/*}/go\" ]; do sleep 0.05; done\nexec ffmpeg \"$@\"\n";
        std::filesystem::permissions(ffmpeg, std::filesystem::perms::owner_all);
        webConverter = {.ffmpeg = ffmpeg};
    }
    ~PreviewOfFilms() override { webConverter.reset(); }

    // The first page has the number 1.
    void click(int page) { emit window->findChild<CourseTree*>()->nodeClick(page + 2); }
    void openAndPreview(int page) {
        files::write(folders.Root + "Cinema.qx6", writeProject(films.project)).orThrow();
        modForms::OpenFile(folders.Root + "Cinema.qx6");
        window = frame->findChild<QMdiArea*>()->currentSubWindow()->widget();
        click(page);
        for (ui::TabStrip* strip : window->findChildren<ui::TabStrip*>()) {
            if (strip->shape() == QTabBar::RoundedSouth) strip->select(2);
        }
    }
    ui::Browser& browser() { return *window->findChild<ui::Browser*>(); }
    testing::AssertionResult shows(const std::string& text) {
        return comesTo(browser(), "mainFrame.document.body.innerText", text);
    }
    bool becomesAudible(bool audible) {
        const auto all = browser().findChildren<QObject*>();
        const auto page = std::ranges::find_if(all, [](QObject* each) { return each->inherits("QWebEnginePage"); });
        return comesTrue([&] { return (*page)->property("recentlyAudible") == audible; });
    }

    FilmCourse films;
    const ProjectFolders folders = films.makeFolder("C:\\Courses\\Cinema\\");
    QWidget* window = nullptr;
};

}  // namespace

TEST_F(PreviewOfFilms, ShowsThePageAtOnceAndItsVideoWhenTheCopyIsThere) {
    for (const char* name : {"a.wmv", "b.flv"})
        videos::Video{.options = "-ar 44100"}.writeTo(folders.ImagesUser + name);
    films.movie("a.wmv");
    films.jukebox("b.flv");
    openAndPreview(1);
    ASSERT_TRUE(shows("The movie is being converted."));
    EXPECT_EQ(noticeOf(browser()), "Converting a.wmv ... 0% (and 1 more)");

    files::write("C:\\go", "").orThrow();
    const std::string video = "(video = mainFrame.KQ_NS.find('video'))";
    ASSERT_TRUE(comesTo(browser(), video + ".videoWidth", "128"));
    valueIn(browser(), "video.currentTime = 1, video.play()");
    ASSERT_TRUE(comesTrue([&] { return noticeOf(browser()).empty(); }));
    // Its first frame may count as played, too.
    const std::string lastStart = "video.played.start(video.played.length - 1)";
    EXPECT_TRUE(comesTo(browser(), video + ".ended && video.webkitAudioDecodedByteCount > 0 && " + lastStart, "1"))
        << "the copy of another page does not disturb it";

    click(2);
    EXPECT_TRUE(comesTo(browser(), video + ".videoWidth && video.src", "b.flv.mp4"));
    EXPECT_EQ(files::list("C:\\.cache\\Brisa\\copies", "*.mp4").size(), 2U);
}

TEST_F(PreviewOfFilms, AFlashFilmSoundsUntilItsPageIsLeft) {
    runCommand("ffmpeg -nostdin -filter_complex 'testsrc=d=4;sine=d=4' " + videos::named(folders.ImagesUser + "a.swf"));
    files::write(folders.ImagesUser + "junk.avi", "junk").orThrow();
    films.flash("a.swf");
    films.movie("junk.avi");
    openAndPreview(1);
    ASSERT_TRUE(comesTo(browser(), "mainFrame.flashid.metadata.numFrames", "100"));
    EXPECT_TRUE(becomesAudible(true));
    click(2);
    EXPECT_TRUE(shows("cannot play the movie"));
    EXPECT_THAT(noticeOf(browser()), HasSubstr("\"junk.avi\", which could not be converted"));
    EXPECT_TRUE(becomesAudible(false));
}
