#include "publish/course/Sections.h"

std::vector<SectionEntry> courseSections(const Project& project, const std::vector<CoursePage>& pages) {
    std::vector<SectionEntry> sections;
    for (const CoursePage& page : pages) {
        if (page.number == 1) {
            const PageEntry& section = project.arrPageIndex[page.entry - 1];
            sections.push_back({page.section, section.Title, section.Description, page.pages});
        }
        sections.back().addQuestion(page.question);
        if (page.question > 0) sections.back().questionMarks += page.course.questionMark(page.entry);
    }
    return sections;
}
