// What the tests of the video studio share: movies as it opens them, and converters that misbehave.
#pragma once

#include <filesystem>

#include "media/video/Movie.h"
#include "tests/support/Videos.h"

inline Movie movieAt(const std::string& path) {
    converter::Probe probe({}, path, converter::Probe::Frames::Counted);
    while (!probe.advance(std::chrono::seconds(1))) continue;
    return {path, probe.facts()};
}

inline Movie madeMovie(const std::string& path, const videos::Video& video = {}) {
    video.writeTo(path);
    return movieAt(path);
}

// A program in the temporary folder that runs these lines of the shell; returns its path on the machine.
inline std::string programOf(const std::string& name, const std::string& lines) {
    files::write("T:\\" + name, "#!/bin/sh\n" + lines + "\n").orThrow();
    std::filesystem::permissions(files::toMachine("T:\\" + name), std::filesystem::perms::owner_all);
    return files::toMachine("T:\\" + name);
}

// The number that a frame of three bytes a pixel shows.
inline int numberIn(std::string_view pixels, int width) {
    return videos::numberShown([&](int stripe) {
        return static_cast<unsigned char>(pixels.at(3 * ((2 * stripe + 1) * width / (2 * videos::kStripes))));
    });
}

inline std::size_t everythingIn(const std::string& folder) {
    return files::list(folder, "*", files::Listed::Everything).size();
}
