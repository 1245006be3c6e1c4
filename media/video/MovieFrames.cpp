#include "media/video/MovieFrames.h"

#include <utility>

namespace {

// In MPEG files a jump lands some frames beside its aim, so it aims earlier, and the frames up to the first are
// dropped.
constexpr double kRunUp = 2;  // seconds

// Some formats note only when a frame is read, not when it is shown; their frames leave the decoder that much late.
int framesLate(const Movie& movie) {
    return movie.facts.format == "avi" || movie.facts.format == "mpegvideo" ? movie.picture().heldBack : 0;
}

// The clock is set to 0 at the movie's first frame; behind "fps" it counts frames.
converter::Arguments command(const Movie& movie, int first, PictureSize size) {
    using std::to_string;
    const converter::PictureTrack picture = movie.picture();
    converter::Arguments options = {"-copyts", "-itsoffset", converter::seconds(-picture.start)};
    const double jump = picture.start - movie.facts.start + movie.secondsTo(first) - kRunUp;
    if (jump > 0) options.insert(options.end(), {"-noaccurate_seek", "-ss", converter::seconds(jump)});
    const std::string filters = "fps=" + picture.rate.fraction() + "," + kHoldLastFrame +
                                ",trim=start_pts=" + to_string(first + framesLate(movie)) +
                                ",scale=" + to_string(size.width) + ":" + to_string(size.height);
    converter::Arguments words = converter::reading(movie.programs, movie.path, options);
    words.insert(words.end(), {"-map", "0:" + to_string(picture.index), "-vf", filters, "-fps_mode", "passthrough",
                               "-pix_fmt", "rgb24", "-f", "rawvideo", "pipe:1"});
    return words;
}

}  // namespace

MovieFrames::MovieFrames(const Movie& movie, int first, PictureSize size)
    : program_(command(movie, first, size)),
      bytesInFrame_(3UL * size.width * size.height),
      end_(movie.frames()),
      next_(first) {}

bool MovieFrames::isReady() {
    frame_ += program_.read(bytesInFrame_ - frame_.size());
    return frame_.size() == bytesInFrame_;
}

bool MovieFrames::hasEnded() {
    return frame_.size() < bytesInFrame_ && program_.hasEnded();
}

std::string MovieFrames::take() {
    if (++next_ >= end_) program_.kill();
    return std::exchange(frame_, {});
}
