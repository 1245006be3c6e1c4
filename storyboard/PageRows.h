// What the storyboard says of a page: the fields of its template that are filled in, with solutions in words. Labels
// and order are the storyboard's own, close to those of the panel.
#pragma once

#include "document/Project.h"
#include "storyboard/Rows.h"

namespace storyboard {

// The first row names the template. A page without a record has no other.
void addPageRows(Rows& rows, const Project& project, int entry);

}  // namespace storyboard
