// What the general operations need to know of each page template. The rows follow from the table in PageLists.h.
#pragma once

#include <span>
#include <vector>

#include "document/Project.h"

struct PageType {
    // Where a record belongs, for the checks: its owner and its number there (for a page: its page index and 0).
    struct Link {
        int owner;
        int order;
    };

    TemplateCode code;
    Version since;  // older files have an empty block

    // The position of the page's record, -1 without one.
    int (*find)(const Project& project, int pageIndex);
    // Appends a record with the template's defaults and its first items.
    void (*add)(Project& project, int pageIndex);
    // Appends a copy of the page's record and all it owns; false when the page has none.
    bool (*copy)(const Project& source, int from, Project& target, int to);
    // After a change of the page index: moved[i] is where entry i went, kRemoved takes the page's records with it.
    void (*movePages)(Project& project, const std::vector<int>& moved);

    // Single records, for the repair of damaged projects. Positions to remove stand in ascending order.
    std::vector<Link> (*pages)(const Project& project);
    std::vector<Link> (*items)(const Project& project);
    // Takes along what the pages own and what has no owner; true when anything went.
    bool (*removePages)(Project& project, const std::vector<int>& positions);
    void (*removeItems)(Project& project, const std::vector<int>& positions);

    void (*read)(FieldReader& file, Project& project);
    void (*write)(FieldWriter& file, const Project& project);

    static constexpr int kRemoved = -1;
};

// In the order of the project file's blocks.
std::span<const PageType> pageTypes();
// The row of a template; null for the root, sections and templates without records.
const PageType* pageType(int code);
