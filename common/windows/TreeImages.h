// The pictures of the course tree, which lists of sections and templates show too.
#pragma once

#include "platform/ui/ItemViews.h"

constexpr int kProjectImage = 1, kSectionImage = 2;
constexpr int kFirstGroupImage = 3;     // to 7: Display Pages, Clickables, Open Input, User Input, Multimedia
constexpr int kFirstTemplateImage = 8;  // to 25: the rows of the catalogue

const ui::ImageList& treeImages();
