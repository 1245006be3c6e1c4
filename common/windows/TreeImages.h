// The pictures of the course tree, which lists of sections and templates show too.
#pragma once

#include "catalogue/TreeImageNumbers.h"
#include "platform/ui/ItemViews.h"

const ui::ImageList& treeImages();
