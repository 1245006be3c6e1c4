// A project of 5,000 pages in its window: from the file to the tree on the screen, then selecting, adding and deleting.
#include "bench/windows/InProgram.h"
#include "editor/tree/TreeCommands.h"
#include "tests/support/MadeProject.h"

namespace {

constexpr int kMiddle = 2503;  // a page

void openProject(benchmark::State& state) {
    for (auto _ : state) {
        cvMain& window = openWindow();
        state.PauseTiming();
        closeWindow(window);
        state.ResumeTiming();
    }
}

void selectPage(benchmark::State& state) {
    cvMain& window = openWindow();
    int other = 0;
    for (auto _ : state) {
        emit window.findChild<CourseTree*>()->nodeClick(kMiddle + (other = 1 - other));
        ui::letEventsRun();
    }
    closeWindow(window);
}

void addAndDeletePage(benchmark::State& state) {
    cvMain& window = openWindow();
    window.open().selected = kMiddle;
    for (auto _ : state) {
        Menus_Page_Add(window.open(), *templateOf(MCQ), Place::After);
        window.showProject();
        ui::letEventsRun();
        window.open().selected = deleteEntry(window.open().project, window.open().selected);
        window.showProject();
        ui::letEventsRun();
    }
    closeWindow(window);
}

BENCHMARK(openProject)->Unit(benchmark::kMillisecond);
BENCHMARK(selectPage)->Unit(benchmark::kMillisecond);
BENCHMARK(addAndDeletePage)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int argc, char** argv) {
    Project project = madeProject(1, Version::d6, {.pages = 5000, .textLength = 500});
    for (PageEntry& entry : project.arrPageIndex) entry.Title = "A title of usual length";
    runBenchmarks(argc, argv, project);
}
