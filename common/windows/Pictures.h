// Shows picture files on labels.
#pragma once

#include <QLabel>
#include <QPixmap>
#include <string>

namespace modPNGlibrary {

// Upright, as a browser shows a photograph. Null for a file that is missing, is no picture, or claims more pixels than
// its bytes can hold. With a size it is stretched to that, and a photograph is then read in a fraction of the time.
QImage readPicture(const std::string& file, QSize size = {});
// What to show in place of a picture that could not be read.
std::string whyNoPicture(const std::string& file);
// gLoadPicture for a picture that has been read.
QPixmap onWhite(const QImage& image, QSize size = {}, bool keepRatio = false, qreal pixelRatio = 1);

// The picture on a white ground, stretched or with its proportions kept; without a size, in its own. Raises error 999
// when the file cannot be read as a picture.
QPixmap gLoadPicture(const std::string& file, QSize size = {}, bool keepRatio = false, qreal pixelRatio = 1);

// Stretched to the label's size.
void gLoadPicture_Image(const std::string& file, QLabel& image);
// The same with `fit`, else in the picture's own size.
void gLoadPicture_PictureBox(const std::string& file, QLabel& box, bool fit);

}  // namespace modPNGlibrary
