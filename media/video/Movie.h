// A video file whose frames were counted, as the movie view and the Flash studio work on it.
#pragma once

#include <string>

#include "platform/media/Converter.h"

struct Movie {
    std::string path;
    converter::Facts facts;
    converter::Programs programs;

    // All of it is 0 for a file that could not be opened.
    converter::PictureTrack picture() const;
    int frames() const { return picture().frames; }
    // From the first frame to this one; frames count from 0.
    double secondsTo(int frame) const { return frame / picture().rate.perSecond(); }
};

// A filter of ffmpeg. It makes up for the few frames that are counted in a file and that no decoder shows, such as
// those before the first whole picture.
inline constexpr char kHoldLastFrame[] = "tpad=stop_mode=clone:stop_duration=1";

// The lines that both windows show.
struct MovieProperties {
    explicit MovieProperties(const Movie& movie);

    std::string height, width, frameRate, totalFrames;
};
