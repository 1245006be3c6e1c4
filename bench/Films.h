// For the benchmarks of the studios: a home of their own, and videos in it.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "media/video/Movie.h"

class ScratchHome {
  public:
    ScratchHome() {
        if (!mkdtemp(folder_.data())) std::abort();
        files::Places places = files::places();
        places.home = places.temporary = places.configuration = folder_;
        files::setPlaces(places);
    }
    ~ScratchHome() { std::filesystem::remove_all(folder_); }
    ScratchHome(const ScratchHome&) = delete;

  private:
    std::string folder_ = std::filesystem::temp_directory_path() / "brisa-bench-XXXXXX";
};

inline void runToItsEnd(const converter::Arguments& command) {
    ChildProcess program(command);
    while (!program.hasEnded()) program.wait(std::chrono::seconds(1));
    if (program.exitCode() != 0) throw std::runtime_error(program.complaints());
}

// Moving pictures at 25 a second, and a tone.
inline Movie madeFilm(const std::string& path, int seconds, const std::string& size) {
    runToItsEnd({"ffmpeg", "-v", "error", "-filter_complex", "testsrc2=r=25:s=" + size + ";sine=r=48000", "-t",
                 std::to_string(seconds), "-q:v", "4", "-c:a", "mp2", files::toMachine(path)});
    converter::Probe probe({}, path, converter::Probe::Frames::Counted);
    while (!probe.advance(std::chrono::seconds(1))) continue;
    return {path, probe.facts()};
}
