#include "media/pictures/PictureStrip.h"

#include <algorithm>

int PictureStrip::placesInUse() const {
    return std::min(pictures_, kPlaces);
}

bool PictureStrip::canMove(int step) const {
    return pictureAt(0) + step >= 1 && pictureAt(kPlaces - 1) + step <= pictures_;
}

void PictureStrip::move(int step) {
    if (canMove(step)) firstShown_ += step;
}

void PictureStrip::moveSelection(int step) {
    if (shows(selected_) && !shows(selected_ + step)) move(step);
    selected_ = std::clamp(selected_ + step, pictureAt(0), pictureAt(placesInUse() - 1));
}
