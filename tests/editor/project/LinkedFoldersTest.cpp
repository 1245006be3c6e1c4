// A project whose media folders lead into a folder of the user's.
#include <gtest/gtest.h>

#include <filesystem>

#include "common/ProgramSettings.h"
#include "common/SessionFolders.h"
#include "designs/Backgrounds.h"
#include "designs/Packages.h"
#include "document/ProjectFile.h"
#include "document/Structure.h"
#include "editor/course/Building.h"
#include "editor/project/Loading.h"
#include "editor/project/Saving.h"
#include "editor/tree/TreeCommands.h"
#include "media/FolderTables.h"
#include "media/MediaSelection.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kFolders[] = {"images", "images/user", "images/system", "images/menu", "included_files"};

class StrangersProject : public InPlaces {
  protected:
    StrangersProject() {
        places.useRealInstallation();
        program().gstProjectPath = "C:\\Courses\\";
        modSetup::SetupTemp();
        sample.makeFolder("C:\\Gift\\");
        EXPECT_TRUE(files::write("C:\\Gift\\Gift.qx6", writeProject(sample.project)));
        EXPECT_TRUE(files::createFolder("C:\\private"));
        EXPECT_TRUE(files::write("C:\\private\\key", "secret"));
    }
    ~StrangersProject() override {
        EXPECT_EQ(files::list("C:\\private", "*", files::Listed::Everything).size(), 1u);
        EXPECT_EQ(files::read("C:\\private\\key"), "secret");
        modSetup::CleanupTemp();
        program() = {};
    }
    fs::path inProject(const std::string& name) const { return places.machine("home/Gift/" + name); }
    // Returns what the user is to read of it.
    std::string link(const std::string& name, const std::string& target = "private") {
        fs::remove_all(inProject(name));
        const fs::path end = places.machine("home/" + target);
        fs::create_symlink(end.lexically_relative(inProject(name).parent_path()), inProject(name));
        return inProject(name).string() + " is a link to " + end.string() + ". A real folder must take its place.";
    }
    std::unique_ptr<OpenProject> opened(const std::string& file = "C:\\Gift\\Gift.qx6") {
        return openProjectFile(file, progress);
    }

    SampleCourse sample;
    ScriptedQuestions user;
    Progress progress;
};

}  // namespace

TEST_F(StrangersProject, DoesNotOpenWithALinkedFolderAndIsNotUpgraded) {
    fs::copy_file(inProject("Gift.qx6"), inProject("Old.qx5"));
    for (const char* folder : kFolders) {
        const std::string warning = "The project was not opened.\r\r" + link(folder);
        user.expect(warning).expect(warning);
        EXPECT_FALSE(opened()) << folder;
        EXPECT_FALSE(opened("C:\\Gift\\Old.qx5")) << folder;
        fs::remove(inProject(folder));
        fs::create_directory(inProject(folder));
    }
}

TEST_F(StrangersProject, ALinkCountsInAnyLetterCaseAndWhenItLeadsNowhere) {
    fs::remove_all(inProject("included_files"));
    user.expect(link("Included_Files", "not yet"));
    EXPECT_FALSE(opened());
}

TEST_F(StrangersProject, TheWholeFolderAndThePublishFolderMayBeLinks) {
    fs::create_directory(places.machine("home/archives"));
    link("publish", "archives");
    fs::create_symlink("Gift", places.machine("home/Shortcut"));
    const auto open = opened("C:\\Shortcut\\Gift.qx6");
    ASSERT_TRUE(open);
    EXPECT_TRUE(buildEditorPreview(*open, progress));
}

TEST_F(StrangersProject, ALinkThatComesAfterTheOpeningStopsBuildPasteAndSaveAs) {
    sample.makeFolder("C:\\Own\\");
    fs::copy_file(inProject("Gift.qx6"), places.machine("home/Own/Own.qx6"));
    const auto open = opened(), own = opened("C:\\Own\\Own.qx6");
    ASSERT_TRUE(open && own);
    const std::string warning = link("images/user");

    EXPECT_EQ(buildEditorPreview(*open, progress).failures, std::vector{warning});

    user.expect(warning);
    EXPECT_FALSE(saveAs(*open, {.location = "C:\\", .name = "Copy"}, progress));
    EXPECT_FALSE(files::folderExists("C:\\Copy"));

    for (const auto& [from, to] : {std::pair(open.get(), own.get()), std::pair(own.get(), open.get())}) {
        const int entries = to->project.arrPageIndex.upperBound();
        copyEntry(from->project, 1, from->ProjectFolder.Root);
        to->selected = 1;
        user.expect("Nothing was pasted.\r\r" + warning);
        Menus_PageSection_Paste(*to, Place::After, progress);
        EXPECT_EQ(to->project.arrPageIndex.upperBound(), entries);
    }
}

// Its links may name a file that runs at the next login.
TEST_F(StrangersProject, WritesNothingThroughALinkToAMissingFileWhenItOpens) {
    Project damaged = sample.project;
    damaged.arrMCQ[1].iPageIndex = damaged.arrPageIndex.upperBound() + 1;
    ASSERT_TRUE(files::write("C:\\Gift\\Gift.qx6", writeProject(damaged)));
    for (const char* name : {"GIFT.qx6.before-repair", "images/system/space.gif"}) link(name, "private/new");
    user.expect("No copy could be kept:\r" + inProject("GIFT.qx6.before-repair").string());
    user.expect("The folder of this project could not be completed.\r\r" +
                inProject("images/system/space.gif").string());
    const auto open = opened();
    ASSERT_TRUE(open);
    EXPECT_FALSE(open->project.bProjectChanged) << "the next save would take what went";
}

TEST_F(StrangersProject, TheUpgradeWritesThroughNoLinkInsideTheFolders) {
    fs::rename(inProject("Gift.qx6"), inProject("Gift.qx5"));
    for (const char* name : {"images/menu/menu.js", "images/system/backgrounds.ini"}) link(name, "private/key");
    user.expect("Upgrade Project", questions::Answer::Yes);
    ASSERT_TRUE(opened("C:\\Gift\\Gift.qx5"));
    EXPECT_TRUE(fs::is_regular_file(fs::symlink_status(inProject("images/menu/menu.js"))));
}

TEST_F(StrangersProject, TheDesignsCommandsFollowNoLinkInsideTheFolders) {
    const std::string design = projectFolders("C:\\Gift").ImagesSystem;
    for (const char* name : {"backgrounds.ini", "Backgrounds.ini", "backgroundtop.gif", "backgroundtop.GIF"}) {
        link(std::string("images/system/") + name, "private/key");
    }
    EXPECT_TRUE(setBackground(design, "backgroundtop", design + "space.gif"));

    for (const char* draft : {"images/.MENU.new", "images/.Menu.new"}) link(draft);
    EXPECT_TRUE(swapPackage(PackageKind::Menu, "C:\\Gift\\images\\menu\\", program().gstAppPath + "menus\\starter\\"));

    link("images/system/exit.png", "private/key");
    user.expect("exit.png: The link leads out of its folder");
    EXPECT_FALSE(savePackage(PackageKind::Buttons, design, {"Gift"}));
}

TEST_F(StrangersProject, TheStudiosListNoLinkThatLeadsOut) {
    const std::string media = projectFolders("C:\\Gift").ImagesUser;
    fs::copy_file(inProject("images/user/workshop.png"), places.machine("home/passport.png"));
    const auto pictures = modImageManip::gImageManip_GetFiles(media);
    const auto sounds = modImageManip::gAudioManip_GetFiles(media);
    for (const char* name : {"far.png", "far.avi", "far.wav"}) link(std::string("images/user/") + name, "passport.png");
    link("images/user/near.avi", "Gift/images/user/workshop.png");
    EXPECT_EQ(modImageManip::gImageManip_GetFiles(media), pictures);
    EXPECT_EQ(modImageManip::gAudioManip_GetFiles(media), sounds);
    EXPECT_THAT(modImageManip::gMovieManip_GetFiles(media),
                testing::AllOf(testing::Contains("near.avi"), testing::Not(testing::Contains("far.avi"))));
}

TEST_F(StrangersProject, BrowseMakesNoRealFileOfALinkAndWritesThroughNone) {
    const ProjectFolders gift = projectFolders("C:\\Gift");
    link("images/user/the intro.mp3", "private/key");
    user.expect("the intro.mp3 is a link to " + places.machine("home/private/key"));
    EXPECT_EQ(bringIntoProject(gift.ImagesUser + "the intro.mp3", gift, {}), "");
    EXPECT_FALSE(files::exists(gift.ImagesUser + "the_intro.mp3"));

    ASSERT_TRUE(files::write("C:\\Gift\\quiz_skin.swf", "film"));
    link("quiz2.swf", "private/key");
    EXPECT_EQ(bringIntoProject("C:\\Gift\\quiz_skin.swf", gift, {}), "quiz_skin.swf");
    EXPECT_FALSE(files::exists(gift.ImagesUser + "quiz2.swf"));

    user.expect(link("images/user"));
    EXPECT_EQ(bringIntoProject("C:\\Gift\\quiz_skin.swf", gift, {}), "");
}

TEST_F(StrangersProject, DoesNotOpenBesideALinkThatASaveWouldFollow) {
    fs::rename(inProject("Gift.qx6"), inProject("Gift.QX6"));
    fs::copy_file(inProject("Gift.QX6"), inProject("Gift.qx5"));
    link("Gift.qx6", "private/key");
    for (const char* file : {"C:\\Gift\\Gift.QX6", "C:\\Gift\\Gift.qx5"}) {
        user.expect("Gift.qx6 is a link to " + places.machine("home/private/key"));
        EXPECT_FALSE(opened(file)) << file;
    }
    link("Gift.qx6", "Gift/Gift.QX6");
    EXPECT_TRUE(opened());
}
