#include "platform/SafeFile.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>

#include "platform/Machine.h"
#include "platform/Settings.h"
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
