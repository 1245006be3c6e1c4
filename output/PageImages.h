// The pictures of published pages: their sizes, their elements and the effects that bring them into view.
#pragma once

#include <string>
#include <string_view>

#include "document/pages/PageImage.h"
#include "output/Lines.h"

// In pixels; a side of 0 is not written, a side below 0 is a percentage.
struct ImageSize {
    int Width = 0;
    int Height = 0;

    bool operator==(const ImageSize&) const = default;
};
using LogoSize = ImageSize;

// The three columns of a classic question page: text, gap and picture.
struct ColumnLayout {
    int TableWidth = 700;
    int TextPercent = 98;
    int GapPercent = 1;
    int ImagePercent = 1;
    int ImageWidth = 0;  // pixels

    bool operator==(const ColumnLayout&) const = default;
};

namespace modPage {

// Each of these three takes the name of a picture, "" for none, and its folder.
ColumnLayout gWriteHTML_GetColumnDimensions(const std::string& file, const std::string& folder);
// At most 77 pixels high.
LogoSize gWriteHTML_GetLogoDimensions(const std::string& file, const std::string& folder);
// At most 400 pixels wide; nothing for a picture that is shown as it is.
ImageSize gWriteHTML_GetImageDimensions(const std::string& file, const std::string& folder);

// Whether the picture's file is in the folder. The picture then names it in the letter case of the disk, as web servers
// need it.
bool gWriteHTML_ImageExists(PageImage& image, const std::string& folder);
// A picture with an effect comes inside the element "slider1".
std::string gWriteHTML_ImageWriteOut(const PageImage& image, ImageSize size, std::string_view extraClass = "");

// Writes the script that plays an effect on "slider1". Returns its call for the page's onload attribute, "" without an
// effect.
std::string gWriteHTML_WriteOutImageEffects(Lines& lines, int effect);

}  // namespace modPage

namespace modPage_new {

// The same for a page that brings in its pictures later: the script is a function of this name, which plays the effect
// on an element.
std::string new_gWriteHTML_WriteOutImageEffects_GFunc(Lines& lines, int effect, std::string_view function,
                                                      std::string_view elementId);

}  // namespace modPage_new
