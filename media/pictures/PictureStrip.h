// Which pictures of a folder stand in the strip of thumbnails, and which one is selected. Pictures count from 1, the
// places of the strip from 0.
#pragma once

class PictureStrip {
  public:
    static constexpr int kPlaces = 5;

    // Takes the number of pictures, one at least.
    explicit PictureStrip(int pictures) : pictures_(pictures) {}

    int placesInUse() const;
    int pictureAt(int place) const { return firstShown_ + place; }
    bool shows(int picture) const { return picture >= firstShown_ && picture < firstShown_ + kPlaces; }
    // It stays selected when the strip moves away from it.
    int selected() const { return selected_; }

    // A step is -1 for one picture back, 1 for one on.
    bool canMove(int step) const;
    void move(int step);
    void selectAt(int place) { selected_ = pictureAt(place); }
    // The strip follows at its ends. After it has moved away, its nearest thumbnail is selected.
    void moveSelection(int step);

  private:
    int pictures_;
    int firstShown_ = 1;
    int selected_ = 1;
};
