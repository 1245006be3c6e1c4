// The table of page writers: for each template a function from a page to lines, in every design that it has. A new
// template is a file in templates/ and a row in the .cpp.
#pragma once

#include <string>
#include <vector>

#include "output/Lines.h"
#include "pagetypes/CoursePage.h"

// A page, and the XML lists beside it that it reads.
struct PageFiles {
    struct List {
        std::string name;
        Lines lines;
    };
    PageFiles(Lines pageLines = {}) : page(std::move(pageLines)) {}

    Lines page;
    std::vector<List> lists;
};

// What the page asks of the learner, in the project's words; plain text.
std::string_view descriptionOf(const CoursePage& page);
// The name of its sound file, blank for none.
const std::string& soundOf(const CoursePage& page);

bool hasWriter(int templateCode, Design design);
// In the design of its build. Raises an error for a page without a record or a writer.
PageFiles pageFiles(const CoursePage& page);
