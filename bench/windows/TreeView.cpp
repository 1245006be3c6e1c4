// The project window builds its tree anew at every letter typed into a title.
#include <benchmark/benchmark.h>

#include <QApplication>

#include "platform/ui/ItemViews.h"

static void buildTree(benchmark::State& state) {
    const ui::ImageList images = {QIcon(), QIcon()};
    ui::TreeView tree;
    tree.setImages(images);
    tree.resize(300, 600);
    tree.show();
    for (auto _ : state) {
        tree.clear();
        const int root = tree.addRoot("A0", "Course", 1);
        tree.setOpen(root, true);
        for (int section = 0; section < state.range(0) / 50; ++section) {
            const int parent = tree.addChild(root, "B", "Section", 2);
            tree.setOpen(parent, true);
            for (int page = 0; page < 49; ++page) tree.addChild(parent, "C", "A page title of usual length", 1);
        }
        tree.select(static_cast<int>(state.range(0)) / 2);
        QApplication::processEvents();
    }
}
BENCHMARK(buildTree)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) {
    QApplication application(argc, argv);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
