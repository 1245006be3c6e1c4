// What recording costs: the share of the sound's length that encoding takes in each format, and the memory that an hour
// needs beyond the first minute.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <fstream>
#include <random>

#include "media/sound/recording/Recording.h"
#include "platform/files/Files.h"
#include "tests/support/ScriptedInput.h"

namespace {

// Noise is the hardest for MP3.
std::string secondOfNoise(int samplerate, int channels) {
    std::minstd_rand dice;
    Samples samples(samplerate * channels);
    for (std::int16_t& sample : samples) sample = static_cast<std::int16_t>(dice() % 16000 - 8000);
    return bytesOf(samples);
}

double kilobytesInUse() {
    long pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    return static_cast<double>(pages * ::sysconf(_SC_PAGESIZE)) / 1024;
}

class Take {
  public:
    Take(benchmark::State& state, int samplerate, int channels) : second_(secondOfNoise(samplerate, channels)) {
        const OutputFormat& format = offeredFormats().at(state.range(0));
        state.SetLabel(format.caption());
        recording_.objEncoder.SetFormat(format);
        if (!recording_.start(path_, samplerate, channels)) state.SkipWithError("The recording did not start.");
    }
    ~Take() {
        recording_.stop();
        static_cast<void>(files::removeFile(path_));
    }

    void hear(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            input_.heard = second_;
            recording_.advance();
        }
    }

  private:
    const std::string path_ = "T:\\brisa-take-" + std::to_string(::getpid());
    std::string second_;
    ScriptedInput input_;
    Recording recording_{input_};
};

// From the rate that costs most. Each iteration is a second of sound: the bar is 50 ms.
void encodeASecond(benchmark::State& state) {
    Take take(state, 96000, 2);
    for (auto _ : state) take.hear(1);
}

void recordAnHour(benchmark::State& state) {
    for (auto _ : state) {
        Take take(state, 22050, 1);
        take.hear(60);
        const double afterAMinute = state.counters["KB after a minute"] = kilobytesInUse();
        take.hear(3540);
        state.counters["KB more after an hour"] = kilobytesInUse() - afterAMinute;
    }
}

}  // namespace

BENCHMARK(encodeASecond)->DenseRange(0, 12)->Iterations(30)->Unit(benchmark::kMillisecond);
BENCHMARK(recordAnHour)->Arg(0)->Arg(12)->Iterations(1)->Unit(benchmark::kSecond);

BENCHMARK_MAIN();
