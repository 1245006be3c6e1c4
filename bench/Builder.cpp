// A course of 1,000 pages with 200 pictures, and a quarter and five times that: the whole build is to take at most
// twice as long as a copy of the finished folder, the build after an edit of one page 50 ms, and a publish less
// processor time than `cp -r` and `zip -r` of its course. The two older designs are to take no longer than the current
// one for the same pages.
#include "publish/Builder.h"

#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>

#include "bench/LongCourse.h"
#include "document/PageIndex.h"
#include "output/Lines.h"
#include "publish/package/Publishing.h"
#include "tests/support/OlderDesigns.h"

namespace {

struct CourseToBuild : LongCourse {
    explicit CourseToBuild(std::int64_t pages, Design templates = Design::Current) : LongCourse(pages, templates) {
        order.source = folders;
    }
    void build(benchmark::State& state, Design design = Design::Current) {
        Progress silent;
        const BuildResult result = buildIn(design, project, order, silent);
        if (!result) state.SkipWithError(result.failures.front().c_str());
    }

    BuildOrder order{.settings = {.FullCourse = true, .IsPublish = true}, .folders = publishFolders("T:\\Course")};
};

template <class Work>
double processorTime(Work work) {
    const std::clock_t start = std::clock();
    work();
    return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

// Builds and copies take turns, so that both meet the same load. Every round gets folders of its own: a disk is slow
// to make files where it has just deleted as many.
void buildWhole(benchmark::State& state) {
    CourseToBuild course(state.range(0));
    double building = 0, copying = 0;
    int round = 0;
    for (auto _ : state) {
        course.order.folders = publishFolders(Lines::line("T:\\Course", ++round));
        building += processorTime([&] { course.build(state); });
        if (state.error_occurred()) return;  // going on would end the program before it says why
        state.PauseTiming();
        const std::string built = files::toMachine(course.order.folders.Root);
        copying += processorTime(
            [&] { std::filesystem::copy(built, built + " copy", std::filesystem::copy_options::recursive); });
        state.ResumeTiming();
    }
    state.counters["times_a_copy"] = building / copying;
    course.count(state);
}

double processorTimeOfChildren() {
    rusage used{};
    ::getrusage(RUSAGE_CHILDREN, &used);
    return used.ru_utime.tv_sec + used.ru_stime.tv_sec + (used.ru_utime.tv_usec + used.ru_stime.tv_usec) / 1e6;
}

void publishWhole(benchmark::State& state) {
    CourseToBuild course(state.range(0));
    course.order.settings.PublishType = PUBLISH_HTML;
    const double before = processorTimeOfChildren();
    double publishing = 0, byTools = 0;
    int round = 0;
    for (auto _ : state) {
        course.order.folders = publishFolders(Lines::line("T:\\Course", ++round));
        publishing += processorTime([&] {
            Progress silent;
            const PublishResult result = modPublish::publishCourse(course.project, course.order, silent);
            if (!result) state.SkipWithError(result.issues().c_str());
        });
        if (state.error_occurred()) return;
        state.PauseTiming();
        const std::string tools = "c='" + files::toMachine(course.order.folders.Root) +
                                  R"('; cp -r "$c" "$c.copy" && cd "$c.copy" && zip -qr "$c.zip" .)";
        const double start = processorTimeOfChildren();
        if (std::system(tools.c_str()) != 0) return state.SkipWithError("cp or zip failed");
        byTools += processorTimeOfChildren() - start;
        state.ResumeTiming();
    }
    // What a publish leaves to other programs counts as its own.
    publishing += processorTimeOfChildren() - before - byTools;
    state.counters["times_cp_and_zip"] = publishing / byTools;
    course.count(state);
}

// A course of the templates that the design has, built in it and in the current one by turns.
void buildOlder(benchmark::State& state, Design design) {
    CourseToBuild course(1000, design);
    double older = 0, current = 0;
    int round = 0;
    for (auto _ : state) {
        course.order.folders = publishFolders(Lines::line("T:\\Older", ++round));
        older += processorTime([&] { course.build(state, design); });
        if (state.error_occurred()) return;
        state.PauseTiming();
        course.order.folders = publishFolders(Lines::line("T:\\Current", round));
        current += processorTime([&] { course.build(state); });
        if (state.error_occurred()) return;
        state.ResumeTiming();
    }
    state.counters["times_the_current"] = older / current;
    course.count(state);
}

void buildAfterAnEdit(benchmark::State& state) {
    CourseToBuild course(state.range(0));
    course.order.settings = {};
    course.build(state);
    TEXTRecord& page = course.project.arrTEXT[course.project.arrTEXT.count() / 2];
    int round = 0;
    for (auto _ : state) {
        page.stText1 = asRichText(Lines::line("Edit ", ++round));
        MarkChanged(course.project, page.iPageIndex);
        course.build(state);
    }
    course.count(state);
}

void sizes(benchmark::internal::Benchmark* measured) {
    measured->Arg(250)->Arg(1000)->Arg(5000)->Iterations(5)->Unit(benchmark::kMillisecond);
}
BENCHMARK(buildWhole)->Apply(sizes);
BENCHMARK(publishWhole)->Apply(sizes);
BENCHMARK_CAPTURE(buildOlder, classic, Design::Classic)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(buildOlder, accessible, Design::Accessible)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(buildAfterAnEdit)->Apply(sizes);

}  // namespace

BENCHMARK_MAIN();
