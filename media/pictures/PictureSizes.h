// The arithmetic of picture sizes, in pixels.
#pragma once

#include <string>

struct PictureSize {
    int width = 0;
    int height = 0;

    bool operator==(const PictureSize&) const = default;
};

// A picture file that was written anew.
struct ReplacedPicture {
    std::string path;
    PictureSize before, after;  // `before` is empty when no picture was there
};

// All keep the proportions; a half is rounded to the even neighbour, and no side gets less than one pixel. They take a
// size whose sides are above 0.
PictureSize withWidth(PictureSize size, int width);
PictureSize withHeight(PictureSize size, int height);
PictureSize byPercent(PictureSize size, int percent);

// A timeline shows a larger picture reduced to fit into this.
inline constexpr PictureSize kTimelineRoom{350, 280};
PictureSize onTimeline(PictureSize size);
