#include "common/SessionFolders.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "platform/files/Links.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class SessionFolders : public InPlaces {
  protected:
    ~SessionFolders() override { modSetup::CleanupTemp(); }
    ScriptedQuestions user;
};

TEST_F(SessionFolders, EachProjectGetsAWorkingFolderOfItsOwn) {
    modSetup::SetupTemp();
    EXPECT_EQ(gstTempRoot, "T:\\");
    ASSERT_TRUE(gstSessionTemp.starts_with("T:\\Brisa"));
    const auto permissions = std::filesystem::status(files::toMachine(gstSessionTemp)).permissions();
    EXPECT_EQ(permissions, std::filesystem::perms::owner_all);
    const std::string first = modSetup::SetupChildTemp("My Course"), second = modSetup::SetupChildTemp("My Course");
    EXPECT_NE(first, second);
    EXPECT_TRUE(first.starts_with(gstSessionTemp + "\\My_Course"));
    EXPECT_TRUE(files::folderExists(first + "\\images\\system"));
    EXPECT_TRUE(files::folderExists(modSetup::SetupChildTemp(std::string(250, 'x'))));
    modSetup::CleanupTemp();
    modSetup::CleanupTemp();
    EXPECT_TRUE(files::list("T:\\", "*", files::Listed::Everything).empty());
}

TEST_F(SessionFolders, WithoutATemporaryFolderNothingIsMade) {
    std::filesystem::remove(places.machine("temporary"));
    modSetup::SetupTemp();
    EXPECT_EQ(gstTempRoot, "\\");
    EXPECT_EQ(gstSessionTemp, "");
    EXPECT_EQ(modSetup::SetupChildTemp("Course"), "");
}

TEST_F(SessionFolders, ARunningProgramKeepsItsFoldersAndADeadOnesGo) {
    int ready[2];
    ASSERT_EQ(::pipe(ready), 0);
    const pid_t other = ::fork();
    if (other == 0) {
        modSetup::SetupTemp();
        const std::string folder = modSetup::SetupChildTemp("Other");
        if (::write(ready[1], folder.data(), folder.size()) < 0) ::_exit(1);
        for (;;) ::pause();
    }
    std::string folder(200, '\0');
    folder.resize(::read(ready[0], folder.data(), folder.size()));
    modSetup::SetupTemp();
    EXPECT_FALSE(folder.starts_with(gstSessionTemp));
    modSetup::CleanupTemp();
    EXPECT_TRUE(files::folderExists(folder));
    ::kill(other, SIGKILL);
    ::waitpid(other, nullptr, 0);
    modSetup::CleanupTemp();
    EXPECT_FALSE(files::folderExists(folder));
}

TEST_F(SessionFolders, OnlyAFolderWithTheMarkOfADeadSessionIsCleared) {
    const struct {
        std::string file;
        bool stays;
    } cases[] = {{"brisa123\\in use", false},   {"BRISA1E-05\\in use", false},  {"Brisa2024\\report.doc", true},
                 {"Brisa2025\\a\\b.doc", true}, {"Brisa backup\\in use", true}, {"Brisa1234567890\\in use", true}};
    for (const auto& row : cases) {
        ASSERT_TRUE(files::createFolders("T:\\" + row.file.substr(0, row.file.rfind('\\'))));
        ASSERT_TRUE(files::write("T:\\" + row.file, "the user's own"));
    }
    ASSERT_TRUE(files::createFolder("C:\\mine"));
    ASSERT_TRUE(files::write("C:\\mine\\in use", ""));
    std::filesystem::create_directory_symlink(places.machine("home/mine"), places.machine("temporary/Brisa5"));
    modSetup::SetupTemp();
    modSetup::CleanupTemp();
    for (const auto& row : cases) EXPECT_EQ(files::exists("T:\\" + row.file), row.stays) << row.file;
    EXPECT_TRUE(files::exists("T:\\Brisa5\\in use"));
}

TEST_F(SessionFolders, AnotherUsersLinkInItsPlaceIsNeitherUsedNorRemoved) {
    ASSERT_TRUE(files::createFolder("C:\\mine"));
    modSetup::SetupTemp();
    const std::string former = gstSessionTemp;
    ASSERT_TRUE(files::removeFolder(former));
    std::filesystem::create_directory_symlink(places.machine("home/mine"), files::toMachine(former));
    EXPECT_TRUE(files::folderExists(modSetup::SetupChildTemp("Course")));
    EXPECT_NE(gstSessionTemp, former);
    EXPECT_TRUE(files::isPrivateFolder(gstSessionTemp));
    modSetup::CleanupTemp();
    EXPECT_TRUE(files::folderExists(former));
    EXPECT_TRUE(files::list("C:\\mine", "*", files::Listed::Everything).empty());
}

TEST_F(SessionFolders, AFolderThatOnlyLostItsMarkIsMarkedAgain) {
    modSetup::SetupTemp();
    const std::string folder = gstSessionTemp;
    ASSERT_TRUE(files::removeFile(folder + "\\in use"));
    modSetup::keepSessionFolder();
    EXPECT_EQ(gstSessionTemp, folder);
    EXPECT_TRUE(files::isMarked(folder + "\\in use"));
}

TEST_F(SessionFolders, OnADiskWithoutPermissionsTheFolderStaysTheSame) {
    modSetup::SetupTemp();
    const std::string folder = gstSessionTemp;
    std::filesystem::permissions(files::toMachine(folder), std::filesystem::perms::all);
    modSetup::keepSessionFolder();
    EXPECT_EQ(gstSessionTemp, folder);
}

TEST_F(SessionFolders, AnotherUsersFolderInItsPlaceIsNotUsed) {
    modSetup::SetupTemp();
    const std::string former = gstSessionTemp;
    ASSERT_TRUE(files::removeFolder(former));
    ASSERT_TRUE(files::createFolder(former));
    std::filesystem::permissions(files::toMachine(former), std::filesystem::perms::all);
    const files::Mark theirs(former + "\\in use");
    modSetup::keepSessionFolder();
    EXPECT_NE(gstSessionTemp, former);
}
