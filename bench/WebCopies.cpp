// A course with a video of 30 seconds in 720p and a Flash film of 8 MB. The first build is to take at most 1.2 times
// the bare call of ffmpeg (`times_ffmpeg`); with its copies at hand, a build at most 1.2 times that of a course with
// other files of their size (`times_other_files`); and Halt is to act within a second (the time of `halt`).
#include "publish/building/copies/WebCopies.h"

#include <benchmark/benchmark.h>

#include "output/Lines.h"
#include "platform/Text.h"
#include "platform/media/WebRecipes.h"
#include "publish/Builder.h"
#include "tests/support/FilmCourse.h"
#include "tests/support/TemporaryPlaces.h"
#include "tests/support/Videos.h"

namespace {

using Clock = std::chrono::steady_clock;

template <class Work>
double secondsOf(Work work) {
    const Clock::time_point start = Clock::now();
    work();
    return std::chrono::duration<double>(Clock::now() - start).count();
}

struct Cinema {
    explicit Cinema(bool hasFlash = true) {
        places.useRealInstallation();
        order.source = films.makeFolder();
        runCommand("ffmpeg -nostdin -filter_complex 'testsrc2=s=1280x720:d=30;sine=d=30' -q:v 4 " +
                   videos::named(video()));
        files::write(order.source.ImagesUser + "a.swf", "CWS" + files::start(video(), 8'000'000)).orThrow();
        films.movie("a.avi");
        if (hasFlash) films.flash("a.swf");
        emptyCache();
    }
    std::string video() const { return order.source.ImagesUser + "a.avi"; }
    void emptyCache() {
        order.copies = &copies.emplace(converter::Programs(),
                                       std::vector{converter::CopyStore(Lines::line("T:\\Cache", ++folders))});
    }
    // Each into a new folder.
    bool build(Project& project, Progress&& progress = Progress()) {
        order.folders = publishFolders(Lines::line("T:\\Course", ++folders));
        const BuildResult result = modPage::new_Publish_CreatePreview(project, order, progress);
        return result && result.warnings.empty();
    }

    TemporaryPlaces places;
    FilmCourse films;
    std::optional<WebCopies> copies;
    BuildOrder order{.settings = {.FullCourse = true, .IsPublish = true}};
    int folders = 0;
};

// The packing of a Flash film has no call of ffmpeg to stand against, so the course is measured without it too.
void firstBuild(benchmark::State& state) {
    Cinema cinema(state.range(0) != 0);
    converter::Probe probe({}, cinema.video(), converter::Probe::Frames::NotCounted);
    while (!probe.advance(std::chrono::seconds(1))) continue;
    const std::string bare = "ffmpeg -nostdin -v error -i " + videos::named(cinema.video()) + " '" +
                             text::join(converter::webVideoRecipe(probe.facts()), "' '") + "' -y " +
                             videos::named("T:\\bare");
    double building = 0, converting = 0;
    for (auto _ : state) {
        cinema.emptyCache();
        building += secondsOf([&] {
            if (!cinema.build(cinema.films.project)) state.SkipWithError("the build failed");
        });
        converting += secondsOf([&] { runCommand(bare); });
    }
    state.counters["build_ms"] = {1000 * building, benchmark::Counter::kAvgIterations};
    state.counters["times_ffmpeg"] = building / converting;
}

// The other course has a sound in place of each copy and of the emulator.
void buildWithCopiesAtHand(benchmark::State& state) {
    Cinema cinema;
    const auto build = [&](Project& project) {
        if (!cinema.build(project)) state.SkipWithError("the build failed");
    };
    build(cinema.films.project);
    FilmCourse other;
    const PublishFolders built = cinema.order.folders;
    for (const std::string& folder : {built.ImagesUser, built.Js + "ruffle\\"}) {
        for (const files::Entry& file : files::list(folder, "*.*")) {
            if (files::size(folder + file.name) < 100'000) continue;
            other.sound(file.name + ".mp3");
            files::copyFile(folder + file.name, cinema.order.source.ImagesUser + file.name + ".mp3",
                            files::Existing::Keep)
                .orThrow();
        }
    }
    double withCopies = 0, withOthers = 0;
    for (auto _ : state) {
        withCopies += secondsOf([&] { build(cinema.films.project); });
        withOthers += secondsOf([&] { build(other.project); });
    }
    state.counters["build_ms"] = {1000 * withCopies, benchmark::Counter::kAvgIterations};
    state.counters["times_other_files"] = withCopies / withOthers;
}

// From a press of Halt, 0.8 seconds into the build, until the build has returned.
void halt(benchmark::State& state) {
    struct Halting : Progress {
        explicit Halting(Clock::time_point when) : pressed(when) {}
        bool stopped() const override { return Clock::now() > pressed; }
        Clock::time_point pressed;
    };
    Cinema cinema;
    for (auto _ : state) {
        cinema.emptyCache();
        const Clock::time_point pressed = Clock::now() + std::chrono::milliseconds(800);
        if (cinema.build(cinema.films.project, Halting(pressed))) state.SkipWithError("it was done before");
        state.SetIterationTime(std::chrono::duration<double>(Clock::now() - pressed).count());
    }
}

BENCHMARK(firstBuild)->ArgName("flash")->DenseRange(0, 1)->Iterations(3)->Unit(benchmark::kMillisecond);
BENCHMARK(buildWithCopiesAtHand)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(halt)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
