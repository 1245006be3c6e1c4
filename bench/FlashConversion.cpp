// A video of 20 seconds becomes a SWF file: by the studio, which reads the result back, and by ffmpeg alone.
#include "media/video/FlashConversion.h"

#include <benchmark/benchmark.h>

#include "bench/Films.h"

namespace {

const FlashConvertSettings kWhole{25, 0, 500, 1, 480, 640};
Movie movie;

void byStudio(benchmark::State& state) {
    Progress silent;
    for (auto _ : state) {
        if (!convertToFlash(movie, kWhole, "C:\\studio.swf", silent)) state.SkipWithError("not converted");
    }
}

void byFfmpegAlone(benchmark::State& state) {
    converter::Arguments command = converter::reading({}, movie.path);
    for (const std::string& word : flashRecipe(movie, kWhole)) command.push_back(word);
    command.insert(command.end(), {"-y", files::toMachine("C:\\bare.swf")});
    for (auto _ : state) runToItsEnd(command);
}

BENCHMARK(byStudio)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);
BENCHMARK(byFfmpegAlone)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

}  // namespace

int main(int argc, char** argv) {
    const ScratchHome home;
    movie = madeFilm("C:\\film.avi", 20, "640x480");
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
