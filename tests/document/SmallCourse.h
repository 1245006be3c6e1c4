// Small courses for tests of structure: written and read as a line of titles, "S1 P1 P2 S2 P3".
#pragma once

#include <sstream>
#include <string>

#include "document/PageTypes.h"

// A title with an S stands for a section, any other for a page; all pages are of one template.
inline Project smallCourse(const std::string& titles, TemplateCode code = MCQ) {
    Project project;
    project.arrPageIndex.append({.Title = "Course"});
    std::istringstream words(titles);
    for (std::string title; words >> title;) {
        const bool isSection = title.starts_with('S');
        const int position = project.arrPageIndex.append({.Title = title,
                                                          .Kind = isSection ? SECTION_ENTRY : PAGE_ENTRY,
                                                          .TemplateType = isSection ? NO_TEMPLATE : code});
        if (!isSection) pageType(code)->add(project, position);
    }
    return project;
}

inline std::string titlesOf(const Project& project) {
    std::string titles;
    for (int i = 1; i <= project.arrPageIndex.upperBound(); ++i) {
        titles += (i > 1 ? " " : "") + project.arrPageIndex[i].Title;
    }
    return titles;
}
