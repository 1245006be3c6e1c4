// From a click until the Preview tab has loaded the selected page, in a course of 200 pages. The engine is loaded once
// in a program's life, so each run gives one figure for the first preview. As root: QTWEBENGINE_DISABLE_SANDBOX=1.
#include <iostream>

#include "bench/windows/InProgram.h"
#include "document/Structure.h"
#include "editor/course/Building.h"
#include "editor/tree/TreeCommands.h"

namespace {

cvMain& window() {
    static cvMain& opened = []() -> cvMain& {
        cvMain& made = openWindow();
        for (int page = 0; page < 200; ++page) {
            if (page % 20 == 0) Menus_Section_Add(made.open(), Place::After);
            Menus_Page_Add(made.open(), garrPageTemplates[page % garrPageTemplates.size()], Place::After);
        }
        made.open().selected = 2;
        made.showProject();
        ui::letEventsRun();
        return made;
    }();
    return opened;
}

void selectTab(int tab) {
    for (ui::TabStrip* strip : window().findChildren<ui::TabStrip*>()) {
        if (strip->shape() == QTabBar::RoundedSouth) strip->select(tab);
    }
}

void waitFor(const std::string& condition) {
    auto* const browser = window().findChild<ui::Browser*>();
    if (!browser) {
        std::cerr << "No preview can be shown here. As root, set QTWEBENGINE_DISABLE_SANDBOX=1.\n";
        std::_Exit(1);
    }
    const auto met = std::make_shared<bool>();
    while (!*met) {
        browser->execScript("try { " + condition + " } catch {}",
                            [met](const QVariant& answer) { *met |= answer.toBool(); });
        QEventLoop pause;
        QTimer::singleShot(4, Qt::PreciseTimer, &pause, &QEventLoop::quit);
        pause.exec();
    }
}

void waitForPage() {
    const std::string page = previewPageOf(window().open().project, window().open().selected);
    waitFor("mainFrame.location.href.endsWith('" + page + "') && mainFrame.document.readyState == 'complete'");
}

void firstPreview(benchmark::State& state) {
    window();
    for (auto _ : state) {
        selectTab(2);
        waitForPage();
    }
}

void anotherPage(benchmark::State& state) {
    selectTab(2);
    int page = 0;
    for (auto _ : state) {
        emit window().findChild<CourseTree*>()->nodeClick(4 + page++ % 18);
        waitForPage();
    }
}

void afterAnEdit(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        selectTab(1);
        waitFor("!window.mainFrame");
        renameSelected(window().open(), std::to_string(std::rand()));
        state.ResumeTiming();
        selectTab(2);
        waitForPage();
    }
}

BENCHMARK(firstPreview)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);
BENCHMARK(anotherPage)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(36);
BENCHMARK(afterAnEdit)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(20);

}  // namespace

int main(int argc, char** argv) {
    Project project;
    project.arrPageIndex = {{.Title = "A course"}};
    runBenchmarks(argc, argv, project);
}
