// Finds and mends broken links in a project that was just opened: records that no page claims, items without a record,
// pages without a section.
#pragma once

#include <string>
#include <vector>

#include "document/Project.h"

namespace modDiagnostics {

// The positions of a template's records that have lost their link, in ascending order.
struct ArrayDiagnosis {
    TemplateCode code;
    std::vector<int> pages;  // point at no page of the template, or at one that has its record already
    std::vector<int> items;  // belong to no record, or repeat an order number of their page
};

// One entry for each template with faults. Raises error 9 for a link or an order number that no project can hold. The
// newer templates (jukebox and later) are left to the structural check.
std::vector<ArrayDiagnosis> gDiagnose_ProjectArrays(const Project& project);

}  // namespace modDiagnostics

// Belongs to every opening: removes what the diagnosis finds, then runs the structural check. True when it changed the
// project, which then opens as one with unsaved changes. Error 9 means "This project appears to be corrupted".
bool RepairArraysAfterLoad(Project& project);
// The structural check: removes the records without a page and the items without a record, of every template, puts a
// section in front of pages that have none, and closes the gaps in playlists. True when it changed the project.
bool ArrayTest(Project& project);

// A record that a repair has removed, with its texts that are not empty.
struct LostRecord {
    bool isPage;
    std::vector<std::string> texts;
    auto operator<=>(const LostRecord&) const = default;
};
std::vector<LostRecord> lostInRepair(const Project& damaged, const Project& repaired);
