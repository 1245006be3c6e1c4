// The image view on folders of six and of 2,000 photographs, and the preview of a short and of a long video.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <QPushButton>
#include <fstream>

#include "bench/Films.h"
#include "common/windows/Pictures.h"
#include "media/FolderTables.h"
#include "media/pictures/windows/ImageView.h"
#include "media/video/windows/MoviePreview.h"
#include "platform/ui/Application.h"

namespace {

std::string photograph(const std::string& path, QSize size) {
    QImage picture(size, QImage::Format_RGB32);
    for (int y = 0; y < size.height(); ++y) {
        for (int x = 0; x < size.width(); ++x) picture.setPixel(x, y, qRgb(x / 16, y / 12, (x * y) % 64));
    }
    picture.save(QString::fromStdString(files::toMachine(path)), "JPEG", 85);
    return path;
}

// So many names for one file.
std::string folderOf(int pictures, const std::string& picture) {
    const std::string folder = picture + "-" + std::to_string(pictures) + "\\";
    if (!files::createFolder(folder)) return folder;
    for (int number = 0; number < pictures; ++number) {
        const std::string name = "Photograph " + std::to_string(number * 7919 % 10007) + ".jpg";
        std::filesystem::create_hard_link(files::toMachine(picture), files::toMachine(folder) + "/" + name);
    }
    return folder;
}

const std::string kUsual = "C:\\usual.jpg", kLarge = "C:\\large.jpg";

// The work is done when the view has been drawn.
void inView(const std::string& folder, const std::function<void(QWidget&)>& work) {
    QTimer::singleShot(0, [&] {
        QWidget& view = *QApplication::activeModalWidget();
        view.repaint();
        work(view);
        view.close();
    });
    modImageManip::gImageManip_View(folder, {});
}

void openFolder(benchmark::State& state) {
    const std::string folder = folderOf(state.range(0), kUsual);
    for (auto _ : state) inView(folder, [](QWidget&) {});
}

void readHeaders(benchmark::State& state) {
    const std::string folder = folderOf(state.range(0), kUsual);
    const std::vector<files::Entry> entries = files::list(folder);
    for (auto _ : state) {
        for (const files::Entry& entry : entries) modImageManip::gGetImageDimensions(folder + entry.name);
    }
}

void stepOfTheStrip(benchmark::State& state) {
    inView(folderOf(100, kLarge), [&](QWidget& view) {
        QPushButton* const on = view.findChildren<QPushButton*>().at(1);
        for (auto _ : state) {
            on->click();
            view.repaint();
        }
    });
}

void readOneWhole(benchmark::State& state) {
    for (auto _ : state) modPNGlibrary::readPicture(kLarge);
}

double megabytesInUse() {
    long long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * ::getpagesize() / 1e6;
}

void letRun(int milliseconds) {
    QEventLoop loop;
    QTimer::singleShot(milliseconds, Qt::PreciseTimer, &loop, &QEventLoop::quit);
    loop.exec();
}

// The argument is the video's length in seconds.
void playAndPause(benchmark::State& state) {
    const Movie movie = madeFilm("C:\\film" + std::to_string(state.range(0)) + ".avi", state.range(0), "160x120");
    MoviePreview preview({640, 480});
    preview.show();
    for (auto _ : state) {
        preview.open(movie);
        preview.play();
        letRun(2000);
        const int before = preview.currentFrame();
        letRun(4000);
        state.counters["frames a second"] = (preview.currentFrame() - before) / 4.0;
        state.counters["MB playing"] = megabytesInUse();
        preview.pause();
        letRun(3000);
        state.counters["MB paused"] = megabytesInUse();
    }
}

BENCHMARK(openFolder)->Arg(6)->Arg(2000)->Unit(benchmark::kMillisecond);
BENCHMARK(readHeaders)->Arg(2000)->Unit(benchmark::kMillisecond);
BENCHMARK(stepOfTheStrip)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(readOneWhole)->Unit(benchmark::kMillisecond);
BENCHMARK(playAndPause)->Arg(10)->Arg(600)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int argc, char** argv) {
    const ui::Application application(argc, argv);
    const ScratchHome home;
    photograph(kUsual, {800, 600});
    photograph(kLarge, {4000, 3000});
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
