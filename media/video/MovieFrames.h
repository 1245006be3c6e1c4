// The frames of a movie from one of them on, decoded by the converter and scaled to a preview's size. The converter
// stands still while they are not taken, so only a few ever wait.
#pragma once

#include <string>

#include "media/pictures/PictureSizes.h"
#include "media/video/Movie.h"

class MovieFrames {
  public:
    MovieFrames(const Movie& movie, int first, PictureSize size);

    bool lacksProgram() const { return program_.startError() != 0; }
    // For an event loop to watch while no frame is ready.
    int descriptor() const { return program_.outputDescriptor(); }

    // Takes in what has arrived, without waiting; true when the next frame is whole.
    bool isReady();
    // No further frame will come.
    bool hasEnded();
    int nextNumber() const { return next_; }
    // The frame that is ready: rows from the top, three bytes a pixel, red first.
    std::string take();

  private:
    ChildProcess program_;
    const std::size_t bytesInFrame_;
    const int end_;
    int next_;
    std::string frame_;
};
