// What the storyboard says of a page: the fields of its template, in the order and under the labels of its panel.
#pragma once

#include "document/Project.h"
#include "storyboard/Rows.h"

namespace storyboard {

// The first row names the template. A page without a record has no other.
void addPageRows(Rows& rows, const Project& project, int entry);

}  // namespace storyboard
