#include "common/SessionFolders.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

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

TEST_F(SessionFolders, OnlyFoldersOfTheProgramsOwnFormAreCleared) {
    const struct {
        std::string name;
        bool stays;
    } cases[] = {
        {"brisa123\\holds only\\one", false},
        {"BRISA1E-05", false},
        {"Brisa\\a", true},
        {"Brisa backup\\a", true},
        {"Brisa1234567890\\a", true},
        {"brisa77\\c\\a", true},
        {"Brisa12 course", true},
    };
    for (const auto& row : cases) ASSERT_TRUE(files::createFolders("T:\\" + row.name));
    ASSERT_TRUE(files::createFolders("T:\\brisa77\\c\\b"));
    ASSERT_TRUE(files::createFolder("C:\\mine"));
    std::filesystem::create_directory_symlink(places.machine("home/mine"), places.machine("temporary/Brisa5"));
    modSetup::SetupTemp();
    modSetup::CleanupTemp();
    for (const auto& row : cases) EXPECT_EQ(files::folderExists("T:\\" + row.name), row.stays) << row.name;
    EXPECT_TRUE(files::folderExists("T:\\Brisa5"));
}
