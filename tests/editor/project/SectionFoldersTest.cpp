#include "editor/project/SectionFolders.h"

#include <gtest/gtest.h>

#include "document/NewProject.h"
#include "document/PageIndex.h"
#include "tests/support/TemporaryPlaces.h"

class SectionFolders : public InPlaces {
  protected:
    // What each folder was made for: "0" for the home page, "1" for the first section.
    std::string contents() const {
        std::string found;
        for (const files::Entry& folder : files::list(work.Sections, "*", files::Listed::Everything)) {
            const std::string mark = files::firstMatch(work.Sections + folder.name, "*");
            found += folder.name.substr(8) + (mark.empty() ? "" : "=" + mark) + " ";
        }
        return found;
    }

    const PublishFolders work = publishFolders("C:\\Work");
    Project project = newProject("Course", 3);
};

TEST_F(SectionFolders, FollowTheSections) {
    ASSERT_TRUE(files::createFolders(work.Sections));
    SetupSectionFolders(work, project);
    for (const char* number : {"0", "1", "2", "3"}) {
        ASSERT_TRUE(files::write(work.Sections + "section_" + number + "\\" + number, ""));
    }
    project.arrPageIndex.insert(2, {.Title = "A page of section 1", .Kind = PAGE_ENTRY, .TemplateType = TEXT});

    insertSection(project, 3);
    RenumberSectionFolders(work, project, 3, SectionChange::Inserted);
    EXPECT_EQ(contents(), "0=0 1=1 2 3=2 4=3 ");

    RenumberSectionFolders(work, project, 1, SectionChange::Removing);
    EXPECT_EQ(contents(), "0=0 1 2=2 3=3 ");
}
