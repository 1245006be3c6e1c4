// A project of 5,000 pages in its window: from the file to the tree on the screen, then selecting, adding and deleting.
#include <benchmark/benchmark.h>

#include <QMdiArea>
#include <QMdiSubWindow>
#include <QTemporaryDir>

#include "common/SessionFolders.h"
#include "document/ProjectFile.h"
#include "editor/TreeCommands.h"
#include "editor/windows/FileCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "platform/ui/Application.h"
#include "shell/windows/ProgramFrame.h"
#include "tests/support/MadeProject.h"

namespace {

const std::string kFile = "C:\\Large.qx6";
constexpr int kMiddle = 2503;  // a page

MDIForm1* frame = nullptr;

cvMain& openWindow() {
    modForms::OpenFile(kFile);
    ui::letEventsRun();
    return dynamic_cast<cvMain&>(*frame->findChild<QMdiArea*>()->currentSubWindow()->widget());
}

void closeWindow(cvMain& window) {
    window.closeNow();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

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
    ui::Application application(argc, argv);
    const QTemporaryDir home;
    files::Places places = files::places();
    places.home = places.temporary = places.configuration = home.path().toStdString();
    files::setPlaces(places);
    modSetup::SetupTemp();
    Project project = madeProject(1, Version::d6, {.pages = 5000, .textLength = 500});
    for (PageEntry& entry : project.arrPageIndex) entry.Title = "A title of usual length";
    files::write(kFile, writeProject(project)).orThrow();

    MDIForm1 window;
    frame = &window;
    window.load();
    window.resize(1024, 768);
    window.show();
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    modSetup::CleanupTemp();
}
