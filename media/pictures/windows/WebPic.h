// A picture while it is resized: its steps so far, and its way into a file.
#pragma once

#include <QImage>
#include <string>
#include <vector>

#include "media/FileTypes.h"
#include "media/pictures/PictureSizes.h"
#include "platform/files/KnownFile.h"

class WebPic {
  public:
    explicit WebPic(const std::string& path);

    // Null when the file could not be read; then nothing can be resized or saved.
    const QImage& picture() const { return steps_.back(); }
    PictureSize size() const { return {picture().width(), picture().height()}; }

    // False when it would grow to a size that could not be read again.
    [[nodiscard]] bool resize(PictureSize size);
    bool canUndo() const { return steps_.size() > 1; }
    void undo();
    void reload() { steps_.resize(1); }

    // A file that is there is replaced whole or not at all.
    files::Outcome save(const std::string& path, ImageFileType format);
    // Whether another program has changed the file since it was read or saved here.
    bool isForeign(const std::string& path) const { return known_.isForeign(path); }

  private:
    files::KnownFile known_;
    std::vector<QImage> steps_;  // the first is the picture as it was read
};

// Whether the file holds several pictures, of which a WebPic takes the first.
bool isAnimated(const std::string& path);
