#include "editor/project/Loading.h"

#include <gtest/gtest.h>

#include "common/ProgramSettings.h"
#include "common/SessionFolders.h"
#include "document/ProjectFile.h"
#include "editor/course/Building.h"
#include "editor/project/Saving.h"
#include "editor/project/WindowSlots.h"
#include "editor/tree/TreeCommands.h"
#include "tests/document/SmallCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

class Opening : public InPlaces {
  protected:
    Opening() {
        places.useRealInstallation();
        program().gstProjectPath = "C:\\Courses\\";
        modSetup::SetupTemp();
    }
    ~Opening() override {
        modSetup::CleanupTemp();
        program() = {};
    }
    // Opens a small project from a file of this name.
    std::unique_ptr<OpenProject> opened(const std::string& name) {
        if (!files::exists("C:\\Courses\\" + name)) {
            EXPECT_TRUE(files::createFolders("C:\\Courses"));
            EXPECT_TRUE(files::write("C:\\Courses\\" + name, writeProject(smallCourse("S1 P1 S2"))));
        }
        return openProjectFile("C:\\Courses\\" + name, progress);
    }

    ScriptedQuestions user;
    Progress progress;
};

}  // namespace

TEST_F(Opening, OnlyTheExtensionLeavesTheName) {
    const auto open = opened("Safety.v2.qx6");
    ASSERT_TRUE(open);
    EXPECT_EQ(open->pub_stPath + "|" + open->pub_stFile, "C:\\Courses\\|Safety.v2");
    EXPECT_FALSE(open->project.bProjectChanged);
    ASSERT_TRUE(saveProject(*open, progress));
    EXPECT_EQ(files::list("C:\\Courses", "*.qx?").size(), 1u);
}

TEST_F(Opening, CompletesTheFoldersAndOpensTheSections) {
    const auto open = opened("Safety.qx6");
    ASSERT_TRUE(open);
    EXPECT_TRUE(files::exists(open->ProjectFolder.ImagesSystem + "space.gif"));
    for (const PublishFolders& work : {open->WorkFolder, open->AccessWorkFolder}) {
        EXPECT_TRUE(files::folderExists(work.Sections + "section_2"));
    }
    EXPECT_NE(open->WorkFolder.Root, open->AccessWorkFolder.Root);
    EXPECT_EQ(open->project.arrPageIndex[3].Expanded, kTrue);
}

TEST_F(Opening, AManifestTitleThatOnlyRepeatsTheCoursesIsForgotten) {
    Project project = smallCourse("S1 P1");
    ASSERT_TRUE(files::createFolders("C:\\Courses"));
    for (const auto& [published, offered] : {std::pair("Course", "New edition"), {"Own title", "Own title"}}) {
        project.recProject.stManifestTitle = published;
        ASSERT_TRUE(files::write("C:\\Courses\\Safety.qx6", writeProject(project)));
        const auto open = opened("Safety.qx6");
        ASSERT_TRUE(open);
        renameSelected(*open, "New edition");
        EXPECT_EQ(publishOrder(*open).settings.ManifestTitle, offered);
    }
}

TEST_F(Opening, FindsTheDesignThatAKilledProgramHadSetAside) {
    ASSERT_TRUE(files::createFolders("C:\\Courses\\images\\.system.new.old"));
    ASSERT_TRUE(files::write("C:\\Courses\\images\\.system.new.old\\exit.png", "drawn by hand"));
    const auto open = opened("Safety.qx6");
    ASSERT_TRUE(open);
    EXPECT_EQ(files::read(open->ProjectFolder.ImagesSystem + "exit.png"), "drawn by hand");
}

TEST_F(Opening, WhenAProjectClosesItsWorkingFoldersGoAndThoseOfOthersStay) {
    const auto namesIn = [](const std::string& folder) {
        return files::list(folder, "*", files::Listed::Everything).size();
    };
    const auto other = opened("Other.qx6");
    const std::size_t before = namesIn(gstSessionTemp);
    auto open = opened("Safety.qx6");
    EXPECT_EQ(namesIn(gstSessionTemp), before + 2);
    open.reset();
    EXPECT_EQ(namesIn(gstSessionTemp), before);
    EXPECT_TRUE(files::folderExists(other->WorkFolder.Root) && files::folderExists(other->AccessWorkFolder.Root));
}

TEST_F(Opening, AProjectHasOneWindow) {
    auto first = opened("Safety.qx6");
    ASSERT_TRUE(first);
    std::filesystem::create_directory_symlink("Courses", places.machine("home/Linked"));
    for (const char* name : {"COURSES\\safety.QX6", "COURSES\\Safety.qx5", "Linked\\Safety.qx6"}) {
        user.expect("This project is already open.");
        EXPECT_FALSE(openProjectFile("C:\\" + std::string(name), progress));
        EXPECT_EQ(user.asked().back().text.find("Another running"), std::string::npos);
    }
    ASSERT_TRUE(saveProject(*first, progress));
    first.reset();
    ASSERT_TRUE(opened("Safety.qx6"));

    const files::Mark otherProgram("C:\\Courses\\Safety.qx6");
    ASSERT_TRUE(files::write("C:\\Courses\\Safety.qx5", files::read("C:\\Courses\\Safety.qx6")));
    for (const char* name : {"Safety.qx6", "Safety.qx5"}) {
        user.expect("This project is already open.\r\rAnother running Brisa");
        EXPECT_FALSE(opened(name));
    }
}

TEST_F(Opening, AProjectWhoseFolderWasRenamedOpensUnderItsNewName) {
    const auto former = opened("Safety.qx6");
    ASSERT_TRUE(former && files::rename("C:\\Courses", "C:\\Renamed"));
    const auto renamed = openProjectFile("C:\\Renamed\\Safety.qx6", progress);
    ASSERT_TRUE(renamed);
    EXPECT_TRUE(files::isMarked(renamed->file())) << "for other programs";

    // With the former name back, neither window replaces unasked what the other has saved.
    renamed->project.arrPageIndex[0].Title = "Changed";
    ASSERT_TRUE(saveProject(*renamed, progress) && files::rename("C:\\Renamed", "C:\\Courses"));
    user.expect("The project was not saved.").expect("Another program has changed", questions::Answer::No);
    EXPECT_FALSE(saveProject(*renamed, progress));
    EXPECT_FALSE(saveProject(*former, progress));
}

TEST_F(Opening, AnOldFormatCopyLeavesTheDesignOfItsOriginalAlone) {
    auto original = opened("Safety.qx6");
    ASSERT_TRUE(original);
    const std::string button = original->ProjectFolder.ImagesSystem + "exit.png";
    ASSERT_TRUE(files::write(button, "its own"));
    original.reset();
    user.expect("Upgrade Project", questions::Answer::Yes).expect("Upgrade Project", questions::Answer::Yes);
    ASSERT_TRUE(opened("Safety.qx5"));
    EXPECT_EQ(files::read(button), "its own");
    ASSERT_TRUE(files::removeFile("C:\\Courses\\Safety.qx6"));
    ASSERT_TRUE(opened("Safety.qx5"));
    EXPECT_NE(files::read(button), "its own");
}

TEST_F(Opening, TellsWhyAFileDoesNotOpen) {
    ASSERT_TRUE(files::write("C:\\old.qx4", "x"));
    ASSERT_TRUE(files::write("C:\\bad.qx6", "x"));
    const struct {
        const char* file;
        const char* reason;
    } cases[] = {{"old.qx4", "version 4"}, {"bad.qx6", "Warning"}, {"gone.qx6", "The project was not opened."}};
    for (const auto& row : cases) {
        user.expect(row.reason);
        EXPECT_FALSE(openProjectFile("C:\\" + std::string(row.file), progress)) << row.file;
    }
    EXPECT_TRUE(openProjects().empty());
}

TEST_F(Opening, MakesTheSessionFolderAgain) {
    ASSERT_TRUE(files::removeFolder(gstSessionTemp));
    EXPECT_TRUE(files::folderExists(opened("Safety.qx6")->WorkFolder.Sections));
}

TEST_F(Opening, WithoutASessionFolderNothingIsWrittenElsewhere) {
    modSetup::CleanupTemp();
    gstSessionTemp.clear();
    user.expect("No working folder could be made.");
    const auto open = opened("Safety.qx6");
    ASSERT_TRUE(open);
    EXPECT_EQ(open->WorkFolder.Sections, "");
}
