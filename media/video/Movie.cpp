#include "media/video/Movie.h"

#include "platform/Numbers.h"

converter::PictureTrack Movie::picture() const {
    return facts.picture && facts.picture->frames > 0 ? *facts.picture : converter::PictureTrack{};
}

MovieProperties::MovieProperties(const Movie& movie)
    : height("Height: " + std::to_string(movie.picture().height)),
      width("Width: " + std::to_string(movie.picture().width)),
      frameRate("Frame Rate: " + std::to_string(number::toLong(movie.picture().rate.perSecond()))),
      totalFrames("Total Frame: " + std::to_string(movie.frames())) {}
