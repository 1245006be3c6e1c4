// Finds the pages that would spoil the accessible version of a course.
#pragma once

#include <array>
#include <vector>

#include "document/Project.h"

enum AccessIssueKind { MISSING_IMAGE_TEXT, SHORT_ACCESSIBLE_TEXT, MEDIA_WITHOUT_TEXT };
// Red, amber and yellow: how the results and the course tree show each kind.
inline constexpr std::array<Long, 3> garrIssueColours{0xFF, 0x25CCFC, 0xFFFF};

struct AccessIssue {
    int iPageIndex;
    AccessIssueKind kind;

    bool operator==(const AccessIssue&) const = default;
};
// A page stands in it once at most.
using AccessIssueList = std::vector<AccessIssue>;

namespace modDiagnostics {

// Playlists, timelines and pages of missing words are not looked at.
AccessIssueList gCheckAccessibility(const Project& project);

}  // namespace modDiagnostics
