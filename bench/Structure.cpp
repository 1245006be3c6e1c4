// What a structure edit costs for each page of the project: items per second stay the same from 500 pages to 5,000.
#include "document/Structure.h"

#include <benchmark/benchmark.h>

#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "document/PageTypes.h"

namespace {

// Sections of twenty pages, all templates in turn.
Project madeProject(int pages) {
    Project project;
    project.arrPageIndex.append({.Title = "Course"});
    for (int i = 0; i < pages; ++i) {
        if (i % 20 == 0) project.arrPageIndex.append({.Title = "Section", .Kind = SECTION_ENTRY});
        const TemplateCode code = garrPageTemplates[i % garrPageTemplates.size()].iTemplateType;
        const int entry = project.arrPageIndex.append({.Title = "Page", .Kind = PAGE_ENTRY, .TemplateType = code});
        pageType(code)->add(project, entry);
    }
    forEachList(project, [](auto& list) {
        for (auto& record : list) {
            if constexpr (requires { record.stText; }) record.stText.assign(2000, 'x');
        }
    });
    return project;
}

// A page in the middle of the course.
int middleOf(const Project& project) {
    int entry = project.arrPageIndex.count() / 2;
    while (project.arrPageIndex[entry].Kind != PAGE_ENTRY) ++entry;
    return entry;
}

void countPages(benchmark::State& state) {
    state.SetItemsProcessed(state.iterations() * state.range(0));
}

void findPage(benchmark::State& state) {
    const Project project = madeProject(static_cast<int>(state.range(0)));
    const int entry = middleOf(project);
    for (auto _ : state) benchmark::DoNotOptimize(findInMain(project, entry));
    countPages(state);
}

void addPage(benchmark::State& state) {
    Project project = madeProject(static_cast<int>(state.range(0)));
    const int entry = middleOf(project);
    for (auto _ : state) {
        const int added = addPage(project, *templateOf(MCQ), entry, Place::After).selected;
        state.PauseTiming();
        deleteEntry(project, added);
        state.ResumeTiming();
    }
    countPages(state);
}

void deletePage(benchmark::State& state) {
    Project project = madeProject(static_cast<int>(state.range(0)));
    const int entry = middleOf(project);
    for (auto _ : state) {
        state.PauseTiming();
        const int added = addPage(project, *templateOf(MCQ), entry, Place::After).selected;
        state.ResumeTiming();
        deleteEntry(project, added);
    }
    countPages(state);
}

void pastePage(benchmark::State& state) {
    Project project = madeProject(static_cast<int>(state.range(0)));
    const int entry = middleOf(project);
    copyEntry(project, entry, "");
    for (auto _ : state) {
        pasteClipboard(project, entry, Place::After);
        state.PauseTiming();
        deleteEntry(project, entry + 1);
        state.ResumeTiming();
    }
    countPages(state);
}

BENCHMARK(findPage)->Arg(500)->Arg(5000);
BENCHMARK(addPage)->Arg(500)->Arg(5000);
BENCHMARK(deletePage)->Arg(500)->Arg(5000);
BENCHMARK(pastePage)->Arg(500)->Arg(5000);

}  // namespace

BENCHMARK_MAIN();
