// How long the program takes until its frame is on the screen, beside an empty window of the same toolkit. Both need a
// display: xvfb-run -a <this program>
#include <benchmark/benchmark.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

namespace {

// Runs a program that ends itself when its window is there; returns its memory in kilobytes.
long run(const char* program) {
    const pid_t child = ::fork();
    if (child == 0) {
        ::setenv("LD_PRELOAD", BRISA_START_CLOCK, 1);
        ::execl(program, program, nullptr);
        ::_exit(1);
    }
    int status = 0;
    rusage used{};
    ::wait4(child, &status, 0, &used);
    if (status != 0) std::abort();
    return used.ru_maxrss;
}

void start(benchmark::State& state, const char* program) {
    long memory = run(program);  // now its files are in the machine's memory
    for (auto _ : state) memory = std::max(memory, run(program));
    state.counters["MB"] = static_cast<double>(memory) / 1024;
}
BENCHMARK_CAPTURE(start, empty_window, BRISA_EMPTY_WINDOW)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(start, frame, BRISA_PROGRAM)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

int main(int argc, char** argv) {
    std::string home = (std::filesystem::temp_directory_path() / "brisa-bench-XXXXXX").string();
    if (!::mkdtemp(home.data())) return 1;
    ::setenv("HOME", home.c_str(), 1);
    ::unsetenv("XDG_CONFIG_HOME");
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    std::filesystem::remove_all(home);
}
