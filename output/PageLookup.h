// Finds the record that belongs to an entry of the page index.
#pragma once

#include "document/PageTypes.h"

namespace modPage {

// The position of the record among the pages of its template; -1 for an entry without one, such as a section.
inline int Publish_findInMain(const Project& project, int entry) {
    const PageType* type = pageType(project.arrPageIndex[entry].TemplateType);
    return type ? type->find(project, entry) : -1;
}

}  // namespace modPage
