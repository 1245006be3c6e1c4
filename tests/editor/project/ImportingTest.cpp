#include "editor/project/Importing.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "common/ProgramSettings.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

class Importing : public InPlaces {
  protected:
    void TearDown() override { program() = former_; }

    static void write(const std::string& folder, const std::string& name, const std::string& content) {
        ASSERT_TRUE(files::createFolders(folder));
        ASSERT_TRUE(files::write(folder + name, content));
    }

    ScriptedQuestions user;
    const ProjectFolders old = projectFolders("C:\\Old"), project = projectFolders("C:\\New");

  private:
    ProgramSettings former_ = program();
};

}  // namespace

TEST_F(Importing, TakesNoFolderThatIsThere) {
    program().gstProjectPath = "C:\\Courses\\";
    for (const char* folder :
         {"C:\\Courses\\Safety\\", "C:\\Courses\\Copy Of Safety\\", "C:\\Courses\\Copy Of Copy Of Safety\\"}) {
        EXPECT_EQ(folderOfImported("Safety"), folder);
        ASSERT_TRUE(files::createFolders(folder));
    }
}

TEST_F(Importing, BringsTheUsersFilesAndReplacesNone) {
    for (const char* name : {"a crane.jpg", "logo.gif", "Thumbs.DB"}) write(old.ImagesUser, name, "old");
    write(old.IncludedFiles, "rules.pdf", "old");
    write(project.ImagesUser, "logo.gif", "new");
    EXPECT_TRUE(transferRes("C:\\Old\\Safety.qx4", project));
    EXPECT_EQ(files::read(project.ImagesUser + "a crane.jpg"), "old");
    EXPECT_EQ(files::read(project.ImagesUser + "logo.gif"), "new");
    EXPECT_EQ(files::read(project.IncludedFiles + "rules.pdf"), "old");
    EXPECT_FALSE(files::exists(project.ImagesUser + "Thumbs.DB"));
}

TEST_F(Importing, FollowsNoLinkOutOfTheOldProject) {
    write("C:\\", "private.txt", "secret");
    write(old.ImagesUser, "logo.gif", "old");
    std::filesystem::create_symlink(files::toMachine("C:\\private.txt"), files::toMachine(old.ImagesUser + "a.jpg"));
    user.expect("a.jpg");
    EXPECT_FALSE(transferRes("C:\\Old\\Safety.qx4", project));
    EXPECT_FALSE(files::exists(project.ImagesUser + "a.jpg"));
    EXPECT_TRUE(files::exists(project.ImagesUser + "logo.gif"));
}
