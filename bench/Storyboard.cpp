// The storyboard of 1,000 pages with 200 pictures is to take a second at most, that of five times as many at most seven
// times as long.
#include "storyboard/Storyboard.h"

#include "bench/LongCourse.h"

namespace {

void exportStoryboard(benchmark::State& state) {
    const LongCourse course(state.range(0));
    Progress silent;
    for (auto _ : state) {
        if (!modTools::gDoWordOutput(silent, "C:\\Board.docx", course.folders.Root + "Sample.qx6", course.project)) {
            state.SkipWithError("nothing was written");
        }
    }
    course.count(state);
    state.counters["bytes"] = static_cast<double>(files::size("C:\\Board.docx"));
}
BENCHMARK(exportStoryboard)->Arg(1000)->Arg(5000)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
