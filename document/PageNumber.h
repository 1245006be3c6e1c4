// The number that a page shows to its designer: its section's, a separator, its own.
#pragma once

#include <string>

#include "document/Project.h"

namespace modMain {

// "2.3" for the third page of the second section; empty for a section and for a page before the first one.
std::string gDisplayPageSectionNumber(int entry, const Records<PageEntry, 0>& arrPageIndex,
                                      const std::string& separator);

}  // namespace modMain
