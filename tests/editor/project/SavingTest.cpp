#include "editor/project/Saving.h"

#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include "common/IncludedFiles.h"
#include "document/PageIndex.h"
#include "editor/project/WindowSlots.h"
#include "media/MediaSelection.h"
#include "tests/support/FullDisk.h"
#include "tests/support/MadeProject.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using questions::Answer;

const std::string kFile = "C:\\Safety.qx6";

// Is told the machine's path of each file that is about to be replaced.
std::function<void(const std::string&)> whenReplaced;

bool isHeldOpen(const std::string& file) {
    return std::ranges::any_of(std::filesystem::directory_iterator("/proc/self/fd"), [&](const auto& descriptor) {
        std::error_code closed;
        return std::filesystem::equivalent(descriptor.path(), file, closed);
    });
}

class Saving : public InPlaces {
  protected:
    Saving() {
        open.project = madeProject(1);
        open.pub_stPath = "C:\\";
        open.pub_stFile = "Safety";
        modForms::SetWindowState(WindowState::Idle, open.slot);
    }
    ~Saving() override {
        gbExitConfirmed = false;
        whenReplaced = {};
    }
    void change() { MarkChanged(open.project, 0); }
    // Ticks of the auto-save timer after a change.
    void pauseAndAutoSave() {
        setAuto(open);
        Do_AutoSave(open);
    }

    ScriptedQuestions user;
    OpenProject open;
    Progress statusBar;
};

}  // namespace

// In place of the system's, for the file layer too.
extern "C" int rename(const char* from, const char* to) noexcept {
    if (whenReplaced && std::filesystem::exists(to)) whenReplaced(to);
    return static_cast<int>(::syscall(SYS_rename, from, to));
}

TEST_F(Saving, AWindowWithUnsavedChangesClosesOnlyWhenTheyAreSavedOrGivenUp) {
    const struct {
        Answer answer;
        bool fullDisk;
        bool closes;
        bool saved;
    } cases[] = {{Answer::Yes, false, true, true},
                 {Answer::No, false, true, false},
                 {Answer::Cancel, false, false, false},
                 {Answer::Yes, true, false, false}};
    for (const auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        change();
        ASSERT_TRUE(files::removeFile(kFile));
        user.expect("Save Changes|" + open.project.arrPageIndex[0].Title + "\n\nDo you want to Save", row.answer);
        std::optional<FullDisk> disk;
        if (row.fullDisk) {
            disk.emplace(100);
            user.expect("The project was not saved.\r\r" + files::shown("C:\\Safety.qx6") + ": ");
        }
        gbExitConfirmed = true;
        EXPECT_EQ(mayClose(open, true, statusBar), row.closes);
        EXPECT_EQ(files::exists(kFile), row.saved);
        EXPECT_EQ(open.project.bProjectChanged, !row.saved);
        EXPECT_EQ(gbExitConfirmed, row.closes);
    }
}

TEST_F(Saving, TheExitIsConfirmedOnceForAllUnchangedWindows) {
    open.project.bProjectChanged = false;
    user.expect("Exit Confirmation|Are you sure", Answer::No).expect("Are you sure", Answer::Yes);
    EXPECT_FALSE(mayClose(open, true, statusBar));
    EXPECT_TRUE(mayClose(open, false, statusBar));  // this window alone
    user.expect("Are you sure", Answer::Yes);
    EXPECT_TRUE(mayClose(open, true, statusBar));
    EXPECT_TRUE(mayClose(open, true, statusBar));
}

TEST_F(Saving, ABusyWindowStaysOpenAndIsNotSavedByTheTimer) {
    change();
    const BusyWindow checking(open.slot);
    EXPECT_FALSE(mayClose(open, true, statusBar));
    pauseAndAutoSave();
    EXPECT_FALSE(files::exists(kFile));
    EXPECT_TRUE(open.project.bAutoSaveDue);
}

TEST_F(Saving, TheTimerSavesWhenTheUserHasPaused) {
    change();
    Do_AutoSave(open);
    EXPECT_FALSE(files::exists(kFile));
    pauseAndAutoSave();
    EXPECT_TRUE(files::exists(kFile));
    EXPECT_FALSE(open.project.bProjectChanged);
}

TEST_F(Saving, TheTimerSavesEveryOtherRoundForAUserWhoNeverPauses) {
    for (const bool saves : {false, true, false, true}) {
        setAuto(open);
        change();
        Do_AutoSave(open);
        EXPECT_EQ(open.project.bProjectChanged, !saves);
    }
    EXPECT_TRUE(files::exists(kFile));
}

TEST_F(Saving, AFailedSaveStaysInSightUntilOneSucceeds) {
    const std::string failure = "The project was not saved. " + files::shown(kFile) + ": ";
    OpenProject inFront;
    inFront.pub_stPath = "C:\\";
    inFront.pub_stFile = "Other";
    change();
    for (const bool asked : {false, true}) {
        const FullDisk disk(100);
        if (asked) user.expect("The project was not saved.\r\r");
        asked ? static_cast<void>(saveProject(open, statusBar)) : pauseAndAutoSave();
        EXPECT_TRUE(statusOf(open).starts_with(failure)) << statusOf(open);
        EXPECT_TRUE(statusOf(inFront).starts_with("Safety: " + failure));
    }
    pauseAndAutoSave();
    EXPECT_FALSE(open.project.bProjectChanged);
    EXPECT_EQ(statusOf(open), files::shown(kFile));
    EXPECT_EQ(statusOf(inFront), files::shown("C:\\Other.qx6"));
}

TEST_F(Saving, TheTimerReplacesNoProjectOfTheNewerFormat) {
    ASSERT_TRUE(files::write("C:\\Safety.qx5", "5"));
    ASSERT_TRUE(files::write(kFile, "the newer one"));
    EXPECT_EQ(open.known.read("C:\\Safety.qx5"), "5");
    open.bCurrentFormatFile = false;
    change();
    pauseAndAutoSave();
    EXPECT_NE(statusOf(open).find("not saved"), std::string::npos);
    user.expect("Are you ready", Answer::Yes).expect("Do you want to replace it?", Answer::No);
    EXPECT_FALSE(saveProject(open, statusBar));
    EXPECT_TRUE(user.asked().back().noIsDefault);
    EXPECT_EQ(files::read("C:\\Safety.qx5"), "5");
    EXPECT_EQ(files::read(kFile), "the newer one");
}

TEST_F(Saving, WhatAnotherProgramWroteMeanwhileGoesOnlyAfterAYes) {
    const std::string colleagues = "a colleague's", question = "Another program has changed " + files::shown(kFile);
    ASSERT_TRUE(saveProject(open, statusBar));
    change();
    ASSERT_TRUE(files::write(kFile, colleagues));
    pauseAndAutoSave();
    EXPECT_EQ(files::read(kFile), colleagues);
    EXPECT_EQ(statusOf(open).find("The project was not saved. " + question), 0u);
    user.expect(question, Answer::No);
    EXPECT_FALSE(saveProject(open, statusBar));
    EXPECT_TRUE(user.asked().back().noIsDefault);
    EXPECT_EQ(files::read(kFile), colleagues);
    user.expect(question, Answer::Yes);
    EXPECT_TRUE(saveProject(open, statusBar));
    EXPECT_NE(files::read(kFile), colleagues);

    // Nothing is lost, and nothing asked, when the same content was written anew or the file is gone.
    ASSERT_TRUE(files::write(kFile, files::read(kFile)));
    change();
    pauseAndAutoSave();
    EXPECT_FALSE(open.project.bProjectChanged);
    ASSERT_TRUE(files::removeFile(kFile));
    change();
    pauseAndAutoSave();
    EXPECT_TRUE(files::exists(kFile));

    // A link in its place leads to another file of the user's.
    ASSERT_TRUE(files::removeFile(kFile) && files::write("C:\\mine", "mine"));
    std::filesystem::create_symlink("mine", places.machine("home/Safety.qx6"));
    change();
    pauseAndAutoSave();
    EXPECT_EQ(files::read("C:\\mine"), "mine");
    EXPECT_NE(statusOf(open).find("It is a link to " + files::shown("C:\\mine")), std::string::npos);
}

// On a Windows share that would cost the project. Until then no other program may open it.
TEST_F(Saving, ReplacesNoFileThatItHoldsOpen) {
    struct Watch : Progress {
        void text(const std::string& shown) override {
            if (!shown.empty()) wasMarked.push_back(files::isMarked(kFile));
        }
        std::vector<bool> wasMarked;
    } duringTheSave;
    ASSERT_TRUE(saveProject(open, statusBar));
    ASSERT_TRUE(files::isMarked(kFile));
    std::vector<bool> wasOpen;
    whenReplaced = [&](const std::string& file) { wasOpen.push_back(isHeldOpen(file)); };
    ASSERT_TRUE(saveProject(open, duringTheSave));
    EXPECT_EQ(wasOpen, std::vector<bool>{false});
    EXPECT_EQ(duringTheSave.wasMarked, std::vector<bool>{true});
    EXPECT_TRUE(files::isMarked(kFile));
}

TEST_F(Saving, TellsWhenAnotherProgramOpenedTheProjectMeanwhile) {
    ASSERT_TRUE(saveProject(open, statusBar) && files::write("C:\\Safety.qx5", "an older format"));
    std::optional<files::Mark> other;
    whenReplaced = [&](const std::string&) { other.emplace("C:\\Safety.qx5"); };
    user.expect("Another running Brisa has opened " + files::shown(kFile));
    EXPECT_TRUE(saveProject(open, statusBar));
}

// As when a disk is unmounted: its mount point stays, and what is written there is hidden later.
TEST_F(Saving, AProjectFileBehindALinkStaysThereWhileItsDiskIsAway) {
    ASSERT_TRUE(files::createFolder("C:\\disk"));
    ASSERT_TRUE(files::write("C:\\disk\\Safety.qx6", "the last save"));
    std::filesystem::create_symlink("disk/Safety.qx6", places.machine("home/Safety.qx6"));
    ASSERT_EQ(open.known.read(kFile), "the last save");
    ASSERT_TRUE(files::rename("C:\\disk", "C:\\away") && files::createFolder("C:\\disk"));
    change();
    user.expect("The project was not saved.\r\r" + files::shown("C:\\disk\\Safety.qx6"));
    EXPECT_FALSE(saveProject(open, statusBar));
    EXPECT_TRUE(open.project.bProjectChanged);
    EXPECT_FALSE(files::exists("C:\\disk\\Safety.qx6"));
    ASSERT_TRUE(files::removeFolder("C:\\disk") && files::rename("C:\\away", "C:\\disk"));
    EXPECT_TRUE(saveProject(open, statusBar));
    EXPECT_NE(files::read("C:\\disk\\Safety.qx6"), "the last save");
}

TEST_F(Saving, AProjectWhoseFolderWentAwayIsSavedNowhereElse) {
    open.pub_stPath = "C:\\Courses\\Safety\\";
    ASSERT_TRUE(files::createFolders(open.pub_stPath) && files::write("C:\\crane.jpg", "crane"));
    ASSERT_TRUE(saveProject(open, statusBar));
    ASSERT_TRUE(files::rename("C:\\Courses\\Safety", "C:\\Courses\\Renamed"));
    change();
    const ProjectFolders folders = projectFolders(open.pub_stPath);
    const std::string missing = "Could not copy " + files::shown(open.pub_stPath) + ": This folder is missing.";
    user.expect(missing).expect(missing).expect("The project was not saved.");
    EXPECT_EQ(bringIntoProject("C:\\crane.jpg", folders, publishFolders("T:\\work")), "");
    checkformedia("C:\\crane.jpg", folders.IncludedFiles);
    EXPECT_FALSE(saveProject(open, statusBar));
    EXPECT_TRUE(open.project.bProjectChanged);
    EXPECT_FALSE(files::folderExists(open.pub_stPath));
}

TEST_F(Saving, AFileForAnOlderVersionLeavesTheChangesUnsaved) {
    change();
    user.expect("Confirm 5.2 Format Save|This will mean that you will lose all 5.3 5.4 or 5.5 formatting.\n\nSpecif",
                Answer::Yes);
    saveForOlderVersion(open, kFormat52, statusBar);
    EXPECT_TRUE(files::exists("C:\\Safety.qx5"));
    EXPECT_TRUE(open.project.bProjectChanged);
    user.expect("lose all 5.5 formatting.\n\nOf Jukebox, Timeline and", Answer::No);
    saveForOlderVersion(open, kFormat54, statusBar);
}

TEST_F(Saving, AFileForAnOlderVersionReplacesNoneWithoutAWord) {
    ASSERT_TRUE(files::write("C:\\Safety.qx5", "another project"));
    user.expect("keeps everything", Answer::Yes).expect("holds a version 5 file of this name", Answer::No);
    saveForOlderVersion(open, kFormat54, statusBar);
    EXPECT_EQ(files::read("C:\\Safety.qx5"), "another project");

    EXPECT_EQ(open.known.read("C:\\Safety.qx5"), "another project");
    open.bCurrentFormatFile = open.project.bProjectChanged = false;
    user.expect("own file is replaced", Answer::Yes);
    saveForOlderVersion(open, kFormat54, statusBar);
    EXPECT_NE(files::read("C:\\Safety.qx5"), "another project");
    EXPECT_TRUE(open.project.bProjectChanged);
    EXPECT_TRUE(files::isMarked("C:\\Safety.qx5"));
}

// Another process saves again and again until it is killed.
TEST_F(Saving, AKilledProgramLeavesItsLastSave) {
    for (int round = 1; round <= 20; ++round) {
        const pid_t program = fork();
        if (program == 0) {
            for (int save = 0;; ++save) {
                open.project.arrPageIndex[0].Title = std::string(1000 * (save % 7), 'x');
                if (!saveProject(open, statusBar)) _exit(1);
            }
        }
        while (!files::exists(kFile)) usleep(100);
        usleep(1000 * round);
        kill(program, SIGKILL);
        int status = 0;
        waitpid(program, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status));
        Project found;
        EXPECT_TRUE(modHardDisk::HardDisk_FileGet(kFile, open.known, found));
    }
}
