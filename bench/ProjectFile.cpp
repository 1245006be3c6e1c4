// Opening and saving a large project: 5,000 pages of all templates, about 50 MB. It opens in 0.3 s, saving takes at
// most 0.3 s more than writing the same bytes, and both together stay below three times the file's size in memory.
#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "document/ProjectFile.h"
#include "document/ProjectStorage.h"
#include "platform/files/Files.h"
#include "tests/support/MadeProject.h"

namespace {

const std::string kFile = "C:\\large.qx6";

// A folder of its own, which goes with the program.
class Home {
  public:
    Home() : root_((std::filesystem::temp_directory_path() / "brisa-bench-XXXXXX").string()) {
        if (!mkdtemp(root_.data())) std::abort();
        files::setPlaces({root_, root_, root_, root_});
        inFreshProgram([] {
            const Project project = madeProject(1, Version::c6, {.pages = 5000, .textLength = 730});
            if (!files::write(kFile, writeProject(project))) std::abort();
            return 0.0;
        });
    }
    ~Home() { std::filesystem::remove_all(root_); }

    // Runs the work in a process of its own, with memory that nothing has used before, and returns its result.
    template <class Work>
    static double inFreshProgram(Work&& work) {
        int ends[2];
        if (::pipe(ends) != 0) std::abort();
        if (::fork() == 0) {
            const double result = work();
            ::_exit(::write(ends[1], &result, sizeof result) == sizeof result ? 0 : 1);
        }
        int status = 0;
        ::wait(&status);
        double result = 0;
        if (status != 0 || ::read(ends[0], &result, sizeof result) != sizeof result) std::abort();
        ::close(ends[0]);
        ::close(ends[1]);
        return result;
    }

  private:
    std::string root_;
};

ProjectPlace place{"C:\\", "large"};

void open(Project& project) {
    if (!modHardDisk::HardDisk_FileGet(kFile, place.known, project)) std::abort();
}

void save(Project& project) {
    Progress silent;
    if (!modHardDisk::HardDisk_FileSave(kFormat60, place, project, silent)) std::abort();
}

void openProject(benchmark::State& state) {
    for (auto _ : state) {
        state.SetIterationTime(Home::inFreshProgram([] {
            const auto start = std::chrono::steady_clock::now();
            Project project;
            open(project);
            return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        }));
    }
}

void saveProject(benchmark::State& state) {
    Project project;
    open(project);
    for (auto _ : state) save(project);
}

void writeTheSameBytes(benchmark::State& state) {
    const std::string bytes = files::read(kFile);
    state.counters["MB"] = static_cast<double>(bytes.size()) / 1e6;
    for (auto _ : state) {
        if (!files::write(kFile, bytes)) std::abort();
    }
}

// The line of /proc/self/status that a name begins, in bytes.
double memory(const std::string& name) {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;) {
        double kilobytes = 0;
        if (word == name && status >> kilobytes) return kilobytes * 1024;
    }
    return 0;
}

void peakMemory(benchmark::State& state) {
    for (auto _ : state) {
        state.counters["timesFileSize"] = Home::inFreshProgram([] {
            const double before = memory("VmRSS:");
            Project project;
            open(project);
            save(project);
            return (memory("VmHWM:") - before) / static_cast<double>(files::size(kFile));
        });
    }
}

BENCHMARK(peakMemory)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(openProject)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(10);
BENCHMARK(saveProject)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(3);
BENCHMARK(writeTheSameBytes)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(3);

}  // namespace

int main(int count, char** arguments) {
    const Home home;
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
