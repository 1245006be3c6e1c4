#include "document/ProjectFile.h"

#include <gtest/gtest.h>

#include "document/PageTypes.h"

namespace {

Project projectWithAPageOfEachTemplate() {
    Project project;
    project.arrPageIndex.append({.Title = "Safety"});
    project.arrPageIndex.append({.Title = "First steps", .Kind = SECTION_ENTRY});
    for (const PageType& type : pageTypes()) {
        const int position = project.arrPageIndex.append({.Title = "Page", .Kind = PAGE_ENTRY, .TemplateType = type.code});
        type.add(project, position);
    }
    return project;
}

}  // namespace

TEST(ProjectFile, ReadsBackWhatItWrote) {
    const Project project = projectWithAPageOfEachTemplate();
    EXPECT_EQ(readProject(writeProject(project, kFormat60), {}), project);
    EXPECT_EQ(readProject(writeProject(project, kFormat64), {}), project);
}
