// Builds and publishes with web copies: what the course holds, what is kept, and what goes wrong.
#include "publish/building/copies/WebCopies.h"

#include <sys/wait.h>

#include <fstream>
#include <thread>

#include "platform/Machine.h"
#include "platform/Text.h"
#include "publish/package/Publishing.h"
#include "tests/publish/BuiltCourse.h"
#include "tests/support/ClosedPath.h"
#include "tests/support/FilmCourse.h"
#include "tests/support/FullDisk.h"
#include "tests/support/Videos.h"

using namespace testing;
using namespace std::chrono_literals;
using converter::CopyStore;
using videos::Video;
namespace fs = std::filesystem;

namespace {

const std::string kCache = "C:\\Cache\\", kSpare = "T:\\Spare\\";
const std::string kFilm = "CWS\x09 and what follows in a film";

// The sample's folder, with a project that has only the pages that a test adds.
class WithCopies : public BuiltCourse {
  protected:
    WithCopies() { restart(); }

    // The converter notes the number of each process that it starts, and may be given other options.
    void restart(const std::string& options = "") {
        for (const std::string name : {"ffmpeg", "ffprobe"}) {
            std::ofstream(places.machine(name))
                << "#!/bin/sh\necho $$ >> '" << places.machine("home/calls") << "'\nexec " << name << " "
                << (name == "ffmpeg" ? options : "") << " \"$@\"\n";
            fs::permissions(places.machine(name), fs::perms::owner_all);
        }
        restartWith({places.machine("ffmpeg"), places.machine("ffprobe")});
    }
    void restartWith(const converter::Programs& programs) {
        order.copies = &copies.emplace(programs, std::vector{CopyStore(kCache), CopyStore(kSpare)});
    }
    static std::vector<std::string> takeCalls() {
        std::vector<std::string> calls = text::split(files::exists("C:\\calls") ? files::read("C:\\calls") : "", "\n");
        calls.pop_back();
        files::removeFile("C:\\calls").orThrow();
        return calls;
    }
    // Or is dead and waits to be buried.
    static bool isGone(const std::string& process) {
        std::string state;
        std::getline(std::ifstream("/proc/" + process + "/stat"), state);
        return state.empty() || state.find(") Z") != std::string::npos;
    }

    std::string user(const std::string& name) const { return order.source.ImagesUser + name; }
    void put(const std::string& name, const std::string& content) { files::write(user(name), content).orThrow(); }
    std::vector<std::string> buildFilms() {
        const BuildResult result = modPage::new_Publish_CreatePreview(films.project, order, silent);
        EXPECT_THAT(result.failures, IsEmpty());
        return result.warnings;
    }
    PublishResult publish(Progress& progress) {
        order.settings.PublishType = PUBLISH_HTML;
        return modPublish::publishCourse(films.project, order, progress);
    }
    std::string page(int number, const std::string& ending = ".htm") const {
        return read("sections/section_1/page_" + std::to_string(number) + ending);
    }
    static std::vector<std::string> namesIn(const std::string& folder) {
        std::vector<std::string> names;
        for (const files::Entry& file : files::list(folder, "*", files::Listed::Everything)) names.push_back(file.name);
        return names;
    }
    std::vector<std::string> media() const {
        std::vector<std::string> names = namesIn(order.folders.ImagesUser);
        std::erase(names, "helmet.png");
        return names;
    }

    FilmCourse films;
    std::optional<WebCopies> copies;
};

// Halts when a conversion has come some way.
struct Halting : Progress {
    void text(const std::string& shown) override {
        if (!halted && shown.starts_with("Converting long.avi ... ") && !shown.ends_with(" 0%")) {
            halted = std::chrono::steady_clock::now();
        }
    }
    bool stopped() const override { return halted.has_value(); }
    std::optional<std::chrono::steady_clock::time_point> halted;
};

}  // namespace

TEST_F(WithCopies, TheCourseHoldsCopiesInPlaceOfOriginalsAndNoFileOfTheUserGivesWay) {
    Video{}.writeTo(user("Drill.avi"));
    runCommand("ffmpeg -nostdin -filter_complex sine=d=1 -c:a adpcm_ms " + videos::named(user("odd.wav")));
    runCommand("ffmpeg -nostdin -filter_complex sine=d=1 " + videos::named(user("plain.wav")));
    for (const char* name : {"a_skin.swf", "a2.swf", "b.swf"}) put(name, kFilm);
    for (const char* name : {"drill.avi.MP4", "a2.swf.js"}) put(name, "the user's own");
    films.movie("drill.AVI");
    films.jukebox("Drill.avi");
    films.timeline("Drill.avi");
    films.sound("odd.wav");
    films.sound("plain.wav");
    films.flash("a_skin.swf");

    EXPECT_THAT(buildFilms(), IsEmpty());
    EXPECT_THAT(media(),
                UnorderedElementsAre("Drill.avi.2.mp4", "odd.wav.mp3", "plain.wav", "a_skin.swf.js", "a2.swf.2.js"));
    EXPECT_THAT((std::array{page(1), page(2, ".xml"), page(3, ".xml")}), Each(HasSubstr("Drill.avi.2.mp4")));
    EXPECT_THAT(page(4), HasSubstr("odd.wav.mp3"));
    EXPECT_THAT(page(6), AllOf(HasSubstr("/a_skin.swf\""), Not(HasSubstr("Get Adobe"))));
    EXPECT_THAT(read("js/ruffle/films.xml.js"), HasSubstr("a2.swf.2.js"));
    EXPECT_TRUE(has("js/ruffle/LICENSE_MIT"));

    films.project.recProject.bIncludeAllImages = kTrue;
    buildFilms();
    EXPECT_THAT(media(), IsSupersetOf({"Drill.avi", "Drill.avi.2.mp4", "a2.swf", "odd.wav"}));
    EXPECT_EQ(read("images/user/a2.swf.js"), "the user's own");

    films.project.arrFLASH_TEXT[1].stFlashFile.clear();
    buildFilms();
    EXPECT_FALSE(has("js/ruffle"));

    order.folders = publishFolders("T:\\Accessible");
    EXPECT_TRUE(modPage::Publish_CreatePreview2(films.project, order, silent));
    EXPECT_THAT(media(), AllOf(Contains("odd.wav.mp3"), Not(Contains("Drill.avi.2.mp4")))) << "it plays sounds only";
}

TEST_F(WithCopies, ACourseWithoutSuchMediaGetsNoFileAndStartsNoProgram) {
    machine::holdClock(machine::now());  // the home page tells the second
    films.sound("talk.mp3");
    buildFilms();
    const Files with = filesIn(order.folders);
    order.copies = nullptr;
    order.folders = publishFolders("T:\\Without");
    buildFilms();
    machine::holdClock({});
    EXPECT_TRUE(with == filesIn(order.folders));
    EXPECT_THAT(takeCalls(), IsEmpty());
    EXPECT_FALSE(files::folderExists(kCache));
}

TEST_F(WithCopies, ASourceIsConvertedOnceUntilItIsReplacedOrTheCacheFails) {
    const auto buildCalls = [&] {
        buildFilms();
        return takeCalls().size();
    };
    Video{}.writeTo(user("a.avi"));
    films.movie("a.avi");
    EXPECT_EQ(buildCalls(), 2U);
    const std::string first = read("images/user/a.avi.mp4");
    restart();
    order.folders = publishFolders("T:\\Second");
    EXPECT_EQ(buildCalls(), 0U);

    put("a.avi", "junk");
    buildCalls();
    EXPECT_THAT(page(1), HasSubstr("\"a.avi\""));
    Video{.frames = 20}.writeTo(user("a.avi"));
    EXPECT_EQ(buildCalls(), 2U);
    EXPECT_THAT(page(1), HasSubstr("\"a.avi.mp4\""));
    EXPECT_NE(read("images/user/a.avi.mp4"), first);

    files::removeFolder(kCache).orThrow();
    EXPECT_EQ(buildCalls(), 2U);

    files::removeFolder(kCache).orThrow();
    files::createFolder(kCache).orThrow();
    const ClosedPath closed(files::toMachine(kCache), 0500);
    EXPECT_THAT(buildFilms(), IsEmpty());
    EXPECT_THAT(media(), ElementsAre("a.avi.mp4"));
    EXPECT_THAT(namesIn(kCache), IsEmpty());
}

TEST_F(WithCopies, ACopyGoesAfterSixtyDaysWithoutUse) {
    const auto restartAfter = [&](int days) {
        for (const auto& file : fs::directory_iterator(files::toMachine(kCache))) {
            fs::last_write_time(file, file.last_write_time() - std::chrono::days(days));
        }
        restart();
        buildFilms();
        return files::list(kCache, "*.js").size();
    };
    for (const char* name : {"a.swf", "b.swf"}) put(name, kFilm), films.flash(name);
    buildFilms();
    films.project.arrFLASH_TEXT[1].stFlashFile.clear();
    EXPECT_EQ(restartAfter(59), 2U);
    EXPECT_EQ(restartAfter(2), 1U);
    EXPECT_EQ(namesIn(kCache).size(), 2U) << "its note goes with it";
}

TEST_F(WithCopies, WhatTheUserKeepsInTheFolderOfCopiesStays) {
    const std::string folder = "C:\\My films\\";
    const std::vector<std::string> usersOwn{"2024-05-17-1.mp4", "Holiday.mp4", "tax.txt", ".hidden"};
    const std::string copy = "1-2-1700000000000000000-4.mp4", unfinished = "." + copy + ".new";
    files::createFolder(folder).orThrow();
    for (const std::string& name : usersOwn) files::write(folder + name, "the user's own").orThrow();
    for (const std::string& name : {copy, unfinished}) files::write(folder + name, "").orThrow();
    fs::create_directory_symlink(files::toMachine(folder), files::toMachine(kCache));
    put("a.swf", kFilm);
    films.flash("a.swf");
    buildFilms();
    EXPECT_THAT(namesIn(folder),
                AllOf(IsSupersetOf(usersOwn), Not(Contains(AnyOf(copy, unfinished))), Contains(EndsWith(".js"))));
}

TEST_F(WithCopies, BadInputShipsAsItIsAndIsTold) {
    Video{}.writeTo(user("private.avi"));
    Video{.frames = 1, .size = "6400x6000", .options = "-c:v mjpeg -strict -1"}.writeTo(user("huge.avi"));
    put("empty.avi", "");
    put("junk.avi", std::string(5000, 'x'));
    put("list.avi", "ffconcat version 1.0\nfile private.avi\n");
    put("none.swf", std::string(100, 'x'));
    const std::vector<std::string> names{"empty.avi", "huge.avi", "junk.avi", "list.avi", "none.swf"};
    for (const std::string& name : names) name.ends_with("swf") ? films.flash(name) : films.movie(name);

    const PublishResult result = publish(silent);
    EXPECT_TRUE(result.written && !result);
    for (const std::string& name : names) {
        EXPECT_THAT(result.issues(),
                    ContainsRegex("Page 1.. \"" + name + "\" names the file \"" + name + "\", [a-z ]+: [^\r]{10}"));
    }
    EXPECT_EQ(media(), names);
    EXPECT_FALSE(has("js/ruffle"));

    takeCalls();
    order.waitsForCopies = false;
    EXPECT_EQ(buildFilms().size(), names.size());
    EXPECT_FALSE(copies->isAwaiting()) << "a preview does not try again";
}

TEST_F(WithCopies, AMissingConverterIsToldAndTriedAgainAtTheNextPublish) {
    Video{}.writeTo(user("a.avi"));
    films.movie("a.avi");
    fs::rename(places.machine("ffmpeg"), places.machine("away"));
    EXPECT_THAT(publish(silent).issues(), HasSubstr("ffmpeg is not installed"));
    EXPECT_THAT(media(), ElementsAre("a.avi"));
    fs::rename(places.machine("away"), places.machine("ffmpeg"));
    EXPECT_EQ(publish(silent).issues(), "");
}

TEST_F(WithCopies, ADamagedSourceShipsAsItsCopyWithTheSameWarningEachTime) {
    Video{.options = "-movflags +faststart -c:v mpeg4"}.writeTo(user("cut.mov"));
    put("cut.mov", files::start(user("cut.mov"), files::size(user("cut.mov")) * 3 / 4));
    films.movie("cut.mov");
    const std::vector<std::string> warnings = buildFilms();
    EXPECT_THAT(warnings, ElementsAre(HasSubstr("\"cut.mov\", which is damaged")));
    EXPECT_THAT(media(), ElementsAre("cut.mov.mp4"));
    restartWith({"none", "none"});
    EXPECT_EQ(buildFilms(), warnings);
}

TEST_F(WithCopies, HaltAndAFullDiskLeaveNoHalfCopyNoProcessAndTheOlderArchive) {
    films.sound("talk.mp3");
    const PublishResult older = publish(silent);
    const auto archive = [&] { return files::read(older.stOutputFolder + older.stZipName); };
    const std::string before = archive();
    const auto expectNothingLost = [&](const PublishResult& result, const std::string& why) {
        EXPECT_THAT(result.issues(), HasSubstr(why));
        EXPECT_TRUE(archive() == before);
        EXPECT_THAT(takeCalls(), AllOf(Not(IsEmpty()), Each(Truly(isGone))));
        EXPECT_THAT((std::array{namesIn(kCache), namesIn(kSpare)}), Each(IsEmpty()));
    };
    Video{.frames = 1500}.writeTo(user("long.avi"));
    films.movie("long.avi");

    restart("-re");  // takes as long as the video lasts
    Halting halting;
    expectNothingLost(publish(halting), "halted");

    restart();
    const FullDisk full(20'000);
    expectNothingLost(publish(silent), "The disk is full");
}

TEST_F(WithCopies, AKilledEditorLeavesNoProcessAndNothingThatPassesForACopy) {
    Video{.frames = 1500}.writeTo(user("long.avi"));
    films.movie("long.avi");
    struct Dying : Halting {
        bool stopped() const override { return halted && ::raise(SIGKILL); }
    } dying;
    restart("-re");
    if (::fork() == 0) ::_exit(publish(dying).written);
    int status = 0;
    ASSERT_TRUE(::wait(&status) > 0 && WIFSIGNALED(status));
    const std::string ffmpeg = takeCalls().at(1);
    for (int tries = 0; tries < 3000 && !isGone(ffmpeg); ++tries) std::this_thread::sleep_for(10ms);
    EXPECT_TRUE(isGone(ffmpeg));
    EXPECT_THAT(namesIn(kCache), ElementsAre(StartsWith(".")));

    order.waitsForCopies = false;
    buildFilms();
    EXPECT_TRUE(copies->isAwaiting());
    EXPECT_THAT(namesIn(kCache), IsEmpty());
}

TEST_F(WithCopies, ThePageThatIsLookedAtDoesNotWaitForALongVideoBeforeIt) {
    Video{.frames = 5000}.writeTo(user("long.avi"));
    put("a.swf", kFilm);
    films.movie("long.avi");
    films.flash("a.swf");
    constexpr int kMovie = 2, kFlash = 3;
    restart("-re");
    order.waitsForCopies = false;
    buildFilms();
    EXPECT_THAT(media(), IsEmpty());
    copies->advance({});
    EXPECT_EQ(copies->doing(), "Converting long.avi ... 0% (and 1 more)");
    while (!copies->hasNewsFor(kFlash)) copies->advance(10ms, kFlash);
    EXPECT_FALSE(copies->hasNewsFor(kMovie));

    buildFilms();
    EXPECT_THAT(page(2), HasSubstr("/a.swf\""));
    while (copies->doing().ends_with(" 0%")) copies->advance(10ms);
    EXPECT_EQ(takeCalls().size(), 2U) << "a build does not begin the work anew";
}
