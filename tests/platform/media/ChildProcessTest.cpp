#include "platform/media/ChildProcess.h"

#include <sys/prctl.h>
#include <sys/wait.h>

#include <csignal>

using namespace std::chrono_literals;

namespace {

std::string allOf(ChildProcess& child) {
    std::string output;
    while (!child.hasEnded()) {
        child.wait(1s);
        output += child.read();
    }
    return output;
}

int numberSaidBy(ChildProcess& child) {
    child.wait(60s);
    return std::stoi(child.read());
}

const std::vector<std::string> kStubborn = {"sh", "-c", "trap '' TERM HUP PIPE; echo $$; exec sleep 200"};

}  // namespace

TEST(ChildProcess, ArgumentsArriveAsTheyAre) {
    ChildProcess child({"printf", "%s|", "a b", "$HOME;*", ""});
    EXPECT_EQ(allOf(child), "a b|$HOME;*||");
    EXPECT_EQ(child.exitCode(), 0);
}

TEST(ChildProcess, AFloodOfComplaintsNeitherStopsItNorFillsTheMemory) {
    ChildProcess child(
        {"sh", "-c", "echo first >&2; head -c 3000000 /dev/zero >&2; head -c 3000000 /dev/zero; exit 3"});
    EXPECT_EQ(allOf(child).size(), 3'000'000U);
    EXPECT_EQ(child.exitCode(), 3);
    EXPECT_TRUE(child.complaints().starts_with("first\n"));
    EXPECT_LT(child.complaints().size(), 100'000U);
}

TEST(ChildProcess, HearsItsInputToTheEnd) {
    ChildProcess child({"cat"});
    EXPECT_EQ(child.read(), "");
    EXPECT_TRUE(child.write("word"));
    child.closeInput();
    EXPECT_EQ(allOf(child), "word");

    ChildProcess gone({"true"});
    allOf(gone);
    EXPECT_FALSE(gone.write("word"));
}

TEST(ChildProcess, AMissingProgramHasEnded) {
    ChildProcess child({"no-such-program"});
    EXPECT_EQ(child.startError(), ENOENT);
    EXPECT_TRUE(child.hasEnded());
    EXPECT_FALSE(child.exitCode());
}

TEST(ChildProcess, EndsWithItsObject) {
    int id = 0;
    {
        ChildProcess child(kStubborn);
        id = numberSaidBy(child);
    }
    for (int tries = 0; tries < 6000 && ::kill(id, 0) == 0; ++tries) ::usleep(10'000);
    EXPECT_NE(::kill(id, 0), 0);
}

TEST(ChildProcess, DoesNotOutliveAKilledEditor) {
    ::prctl(PR_SET_CHILD_SUBREAPER, 1);  // the orphan comes to us
    const pid_t editor = ::fork();
    if (editor == 0) {
        ::setpgid(0, 0);
        ChildProcess child(kStubborn);
        numberSaidBy(child);
        ::raise(SIGKILL);
    }
    int status = 0;
    ASSERT_EQ(::waitpid(editor, &status, 0), editor);
    EXPECT_GT(::waitpid(-editor, &status, 0), 0);
    EXPECT_TRUE(WIFSIGNALED(status));
    ::prctl(PR_SET_CHILD_SUBREAPER, 0);
}
