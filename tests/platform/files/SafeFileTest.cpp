#include "platform/files/SafeFile.h"

#include <grp.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>

#include "platform/Machine.h"
#include "platform/files/Settings.h"
#include "tests/support/FullDisk.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

// Runs the work in a process of its own, which never returns into the test.
template <class Work>
pid_t started(Work&& work) {
    const pid_t process = ::fork();
    if (process != 0) return process;
    work();
    ::_exit(0);
}

}  // namespace

class SafeFiles : public InPlaces {};

TEST_F(SafeFiles, AKilledWriterLeavesTheOldOrTheNewContent) {
    const std::string path = "C:\\course.qx6";
    const std::string contents[] = {std::string(600'000, 'a'), std::string(400'000, 'b')};
    const auto start = std::chrono::steady_clock::now();
    ASSERT_TRUE(files::write(path, contents[0]));
    const std::chrono::duration<double, std::micro> aWrite = std::chrono::steady_clock::now() - start;
    int seen[2] = {};
    for (int round = 0; round < 200 || seen[0] == 0 || seen[1] == 0; ++round) {
        int ready[2];
        ASSERT_EQ(::pipe(ready), 0);
        const pid_t writer = started([&] {
            if (::write(ready[1], "r", 1) != 1) ::_exit(1);
            for (int i = 1;; ++i) (void)files::write(path, contents[i % 2]);
        });
        char sign = 0;
        ASSERT_EQ(::read(ready[0], &sign, 1), 1);
        ::usleep(static_cast<useconds_t>(machine::random() * 3 * aWrite.count()));
        ::kill(writer, SIGKILL);
        ::waitpid(writer, nullptr, 0);
        ::close(ready[0]);
        ::close(ready[1]);
        const std::string found = files::read(path);
        ASSERT_TRUE(found == contents[0] || found == contents[1])
            << "round " << round << ", " << found.size() << " bytes";
        ++seen[found == contents[1]];
    }
    // What the killed writers left beside the file goes with the next save.
    ASSERT_TRUE(files::write(path, "new"));
    EXPECT_EQ(files::list("C:\\", "*", files::Listed::Everything).size(), 1u);
}

TEST_F(SafeFiles, WithoutACommitTheOldFileStays) {
    ASSERT_TRUE(files::write("C:\\a", "old"));
    { SafeFile(files::toMachine("C:\\a")).write("new"); }
    EXPECT_EQ(files::read("C:\\a"), "old");
    EXPECT_EQ(files::list("C:\\", "*", files::Listed::Everything).size(), 1u);
}

TEST_F(SafeFiles, AFullDiskIsToldAndLosesNothing) {
    ASSERT_TRUE(files::write("C:\\a", "old"));
    const FullDisk disk(100'000);
    const files::Outcome outcome = files::write("C:\\a", std::string(300'000, 'n'));
    EXPECT_EQ(outcome.error, errors::kDiskFull);
    EXPECT_TRUE(outcome.reason().starts_with(places.machine("home/a: ")));
    EXPECT_EQ(files::read("C:\\a"), "old");
    EXPECT_EQ(files::list("C:\\", "*", files::Listed::Everything).size(), 1u);
}

TEST_F(SafeFiles, ALinkStaysALinkAndTheFileKeepsItsPermissions) {
    namespace fs = std::filesystem;
    ASSERT_TRUE(files::createFolder("C:\\there"));
    ASSERT_TRUE(files::write("C:\\there\\a", "old"));
    fs::permissions(files::toMachine("C:\\there\\a"), fs::perms(0640));
    fs::create_symlink("there/a", places.machine("home/link"));
    ASSERT_TRUE(files::write("C:\\link", "new"));
    EXPECT_TRUE(fs::is_symlink(places.machine("home/link")));
    EXPECT_EQ(files::read("C:\\there\\a"), "new");
    EXPECT_EQ(fs::status(files::toMachine("C:\\there\\a")).permissions(), fs::perms(0640));
}

// Two links, of which the second leads to no file.
TEST_F(SafeFiles, ALinkToAMissingFileIsNeitherReplacedNorFollowed) {
    namespace fs = std::filesystem;
    fs::create_symlink("second", places.machine("home/link"));
    fs::create_symlink("disk/a", places.machine("home/second"));
    EXPECT_EQ(files::write("C:\\link", "new").error, errors::kPathNotFound);
    ASSERT_TRUE(files::createFolder("C:\\disk"));
    EXPECT_FALSE(files::write("C:\\LINK", "new"));
    EXPECT_FALSE(files::exists("C:\\disk\\a"));
    EXPECT_TRUE(fs::is_symlink(places.machine("home/link")) && fs::is_symlink(places.machine("home/second")));
    fs::create_symlink("circle", places.machine("home/circle"));
    EXPECT_FALSE(files::write("C:\\circle", "new"));
}

TEST_F(SafeFiles, WhatElseHasTheDraftsNameStaysAndStopsNoSave) {
    const std::string draft = places.machine("home/.a.new");
    const std::function<void()> takers[] = {
        [&] { std::filesystem::create_symlink("mine", draft); },
        [&] { std::filesystem::create_directories(draft + "/full"); },
        [&] { std::filesystem::create_hard_link(places.machine("home/mine"), draft); },
    };
    for (const auto& take : takers) {
        SCOPED_TRACE(&take - takers);
        ASSERT_TRUE(files::write("C:\\mine", "mine"));
        take();
        const files::Mark openProject("C:\\mine");
        EXPECT_TRUE(files::write("C:\\a", "new"));
        EXPECT_EQ(files::read("C:\\mine"), "mine");
        EXPECT_EQ(files::list("C:\\", "*", files::Listed::Everything).size(), 3u);
        std::filesystem::remove_all(draft);
    }
}

TEST_F(SafeFiles, ColleaguesSaveInTurnWhateverAKilledSaveLeftBehind) {
    if (::geteuid() != 0) GTEST_SKIP() << "only the system's owner can be two users";
    constexpr uid_t kOwner = 4001, kColleague = 4002;
    constexpr gid_t kTeam = 4100;
    const auto give = [&](const std::string& name, uid_t user, gid_t group, mode_t mode) {
        ASSERT_EQ(::chown(places.machine(name).c_str(), user, group), 0);
        ASSERT_EQ(::chmod(places.machine(name).c_str(), mode), 0);
    };
    const auto saves = [&](uid_t user) {
        const pid_t program = started([&] {
            const bool isUser = ::setgroups(1, &kTeam) == 0 && ::setgid(user) == 0 && ::setuid(user) == 0;
            ::_exit(isUser && files::write("C:\\a", std::to_string(user)) ? 0 : 1);
        });
        int status = -1;
        ::waitpid(program, &status, 0);
        return status == 0 && files::read("C:\\a") == std::to_string(user);
    };
    ASSERT_TRUE(files::write("C:\\a", "old"));
    give("", 0, 0, 0755);
    give("home", kOwner, kTeam, 0770);
    give("home/a", kOwner, kTeam, 0660);
    for (const mode_t leftover : {0666, 0644, 0600}) {
        EXPECT_TRUE(saves(kColleague));
        ASSERT_TRUE(files::write("C:\\.a.new", "half"));
        give("home/.a.new", kColleague, kColleague, leftover);
        EXPECT_TRUE(saves(kOwner)) << std::oct << leftover;
        EXPECT_EQ(files::exists("C:\\.a.new"), leftover == 0600) << "one that can't be read may be in use";
    }
}

TEST_F(SafeFiles, SettingsOfTwoProgramsAreAllKept) {
    std::vector<pid_t> programs;
    for (const std::string program : {"a", "b", "c", "d"}) {
        programs.push_back(started([&] {
            // On a slow disk a program may wait too long for its turn, and says so.
            int refused = 0;
            for (int i = 0; i < 25 && refused < 100;) {
                settings::write("Setup", program + std::to_string(i), "value") ? ++i : ++refused;
            }
        }));
    }
    for (const pid_t program : programs) {
        int status = -1;
        ::waitpid(program, &status, 0);
        EXPECT_EQ(status, 0);
    }
    for (const std::string program : {"a", "b", "c", "d"}) {
        for (int i = 0; i < 25; ++i) EXPECT_EQ(settings::read("Setup", program + std::to_string(i)), "value");
    }
}
