// The pages that show something in the middle and up to four texts around it.
#pragma once

#include "output/Lines.h"
#include "pagetypes/CoursePage.h"

// The four texts as HTML.
struct ShownTexts {
    ShownTexts(const CoursePage& page, const TextsAround& record);

    bool hasSide() const { return !left.empty() || !right.empty(); }
    // The content of a current page. It has two columns: beside a text on the left, one on the right stands below the
    // middle.
    Lines around(std::string_view middle) const;
    // The content of an accessible page: each text that says anything, under its heading.
    Lines underHeadings() const;

    std::string top, left, right, bottom;
};
