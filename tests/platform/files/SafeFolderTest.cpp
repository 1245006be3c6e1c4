#include "platform/files/SafeFolder.h"

#include <fcntl.h>
#include <grp.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include "tests/support/FolderContent.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

// A memory stick or a network disk: no second name for a file, no exchange of two folders.
bool isPlainDisk = false;
bool diesAfterARename = false;

int refused() {
    errno = EPERM;
    return -1;
}

}  // namespace

// In place of the system's own in this test program.
extern "C" int link(const char* from, const char* to) noexcept {
    return isPlainDisk ? refused() : static_cast<int>(::syscall(SYS_linkat, AT_FDCWD, from, AT_FDCWD, to, 0));
}
extern "C" int renameat2(int, const char* from, int, const char* to, unsigned flags) noexcept {
    return isPlainDisk ? refused() : static_cast<int>(::syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, flags));
}
extern "C" int rename(const char* from, const char* to) noexcept {
    const auto result = static_cast<int>(::syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0));
    if (diesAfterARename) ::_exit(0);
    return result;
}

class SafeFolders : public InPlaces, public testing::WithParamInterface<bool> {
  protected:
    void SetUp() override { isPlainDisk = GetParam(); }
    void TearDown() override {
        isPlainDisk = false;
        ::umask(former_);
    }

    static void write(const Content& content, const std::string& folder = "C:\\system\\") {
        for (const auto& [name, bytes] : content) {
            const std::string path = folder + name;
            files::createFolders(path.substr(0, path.rfind('\\'))).orThrow();
            files::write(path, bytes).orThrow();
        }
    }

    // Of the folder "system" and what lies in it, by a name such as "/exit.png".
    void share(const std::string& name, gid_t group, mode_t mode) const {
        const std::string path = places.machine("home/system" + name);
        ASSERT_EQ(::chown(path.c_str(), static_cast<uid_t>(-1), group), 0);
        ASSERT_EQ(::chmod(path.c_str(), mode), 0);
    }
    std::pair<gid_t, mode_t> access(const std::string& name) const {
        struct stat state {};
        EXPECT_EQ(::stat(places.machine("home/system" + name).c_str(), &state), 0);
        return {state.st_gid, state.st_mode & 07777};
    }

  private:
    const mode_t former_ = ::umask(022);  // new files and folders are closed to colleagues
};
INSTANTIATE_TEST_SUITE_P(OnADisk, SafeFolders, testing::Values(false, true),
                         [](const auto& disk) { return disk.param ? "WithoutLinksAndExchange" : "WithBoth"; });

TEST_P(SafeFolders, KeepWhatOthersDidWhileTheDraftWasMade) {
    write({{"exit.png", "aqua"},
           {"next.png", "aqua"},
           {"old.gif", "aqua"},
           {"header.xcf", "first"},
           {"notes.txt", "mine"},
           {"old\\draft.psd", "old"},
           {"old\\kept.psd", "kept"},
           {"gone\\a.psd", "a"}});
    SafeFolder folder("C:\\system");
    {
        // A draft of the draft, as the dialogs make them.
        SafeFolder inner(folder.draft());
        write({{"exit.png", "green"}, {"next.png", "green"}, {"btn_ok.png", "green"}}, inner.draft());
        ASSERT_TRUE(files::removeFile(inner.draft() + "old.gif"));
        ASSERT_TRUE(inner.commit());
    }
    write({{"header.xcf", "other"}, {"new_header.gif", "new"}, {"sketches\\2027\\door.psd", "new"}, {"next.png", "?"}});
    for (const char* name : {"notes.txt", "old\\draft.psd"})
        ASSERT_TRUE(files::removeFile(std::string("C:\\system\\") + name));
    ASSERT_TRUE(files::removeFolder("C:\\system\\gone"));
    ASSERT_TRUE(folder.commit());
    EXPECT_EQ(contentOf("C:\\system"), (Content{{"exit.png", "green"},
                                                {"next.png", "green"},
                                                {"btn_ok.png", "green"},
                                                {"header.xcf", "other"},
                                                {"new_header.gif", "new"},
                                                {"old", ""},
                                                {"old\\kept.psd", "kept"},
                                                {"sketches", ""},
                                                {"sketches\\2027", ""},
                                                {"sketches\\2027\\door.psd", "new"}}));
}

TEST_P(SafeFolders, AreWholeAgainAfterAKill) {
    const Content before{{"exit.png", "aqua"}, {"header.xcf", "mine"}},
        after{{"exit.png", "green"}, {"header.xcf", "mine"}};
    write(before);
    if (const pid_t process = ::fork(); process == 0) {
        SafeFolder folder("C:\\system");
        write({{"exit.png", "green"}}, folder.draft());
        diesAfterARename = true;
        static_cast<void>(folder.commit());
        ::_exit(0);
    } else {
        ::waitpid(process, nullptr, 0);
    }
    EXPECT_EQ(files::folderExists("C:\\system"), !GetParam());
    putBackFolders("C:\\");
    EXPECT_EQ(contentOf("C:\\system"), GetParam() ? before : after);

    // A folder of the user's own is never replaced by what a killed program left.
    ASSERT_TRUE(files::createFolders("C:\\.system.new.old"));
    putBackFolders("C:\\");
    EXPECT_EQ(contentOf("C:\\system"), GetParam() ? before : after);
}

TEST_P(SafeFolders, HaveOneDraftAtATime) {
    const Content before{{"exit.png", "aqua"}, {"next.png", "aqua"}}, after{{"exit.png", "green"}};
    write(before);
    {
        SafeFolder first("C:\\system");
        ASSERT_TRUE(files::removeFile(first.draft() + "next.png"));
        write(after, first.draft());
        EXPECT_THROW(SafeFolder("C:\\SYSTEM\\"), RuntimeError);
        ASSERT_TRUE(first.commit());
        // Until the former content is gone, which has the draft's name by now.
        EXPECT_THROW(SafeFolder("C:\\system"), RuntimeError);
    }
    EXPECT_EQ(contentOf("C:\\system"), after);
    EXPECT_TRUE(SafeFolder("C:\\system").commit());
    EXPECT_EQ(contentOf("C:\\"), (Content{{"system", ""}, {"system\\exit.png", "green"}}));
}

TEST_P(SafeFolders, LeaveALinkToADiskThatIsAway) {
    std::filesystem::create_symlink("disk/system", places.machine("home/system"));
    EXPECT_THROW(SafeFolder("C:\\system"), RuntimeError);
}

TEST_P(SafeFolders, StayOpenToTheSameColleagues) {
    const gid_t team = ::geteuid() == 0 ? 4100 : ::getegid();  // anybody else may know no second group
    write({{"sketches\\door.psd", "first"}});
    for (const mode_t mode : {02775U, 0775U, 0700U}) {
        SCOPED_TRACE(testing::Message() << std::oct << mode);
        for (const char* name : {"", "/sketches"}) share(name, team, mode);
        SafeFolder folder("C:\\system");
        write({{"later\\door.psd", "new"}});
        share("/later", team, mode);
        ASSERT_TRUE(folder.commit());
        for (const char* name : {"", "/sketches", "/later"}) EXPECT_EQ(access(name), std::pair(team, mode)) << name;
        ASSERT_TRUE(files::removeFolder("C:\\system\\later"));
    }
}

TEST_P(SafeFolders, StayOpenToTheirFormerOwnerButNotToAnotherGroup) {
    if (::geteuid() != 0) GTEST_SKIP() << "only the system's owner can be two users";
    constexpr gid_t kTeam = 4100, kStranger = 4003;
    for (const auto& [user, mode] : {std::pair(kTeam, 0775U), {kStranger, 0755U}}) {
        write({{"exit.png", "aqua"}});
        for (const char* name : {"/../..", "/.."}) share(name, 0, 0777);
        share("", kTeam, 0775);
        if (const pid_t program = ::fork(); program == 0) {
            const bool isOther = ::setgroups(0, nullptr) == 0 && ::setgid(user) == 0 && ::setuid(user) == 0;
            const bool isKept = isOther && SafeFolder("C:\\system").commit();
            ::_exit(isKept ? 0 : 1);
        } else {
            int status = -1;
            ::waitpid(program, &status, 0);
            EXPECT_EQ(status, 0);
        }
        EXPECT_EQ(access(""), std::pair(user, mode));
        ASSERT_TRUE(files::removeFolder("C:\\system"));
    }
}

TEST_P(SafeFolders, OpenNothingBehindALinkInPlaceOfTheDraft) {
    write({{"system\\letters\\door.psd", "shared"}, {"private\\letters\\diary.txt", "mine"}}, "C:\\");
    share("/letters", ::getegid(), 0777);
    share("/../private/letters", ::getegid(), 0700);
    SafeFolder folder("C:\\system");
    const std::string draft = places.machine("home/.system.new");
    std::filesystem::rename(draft, draft + "er");
    std::filesystem::create_symlink("private", draft);
    static_cast<void>(folder.commit());
    EXPECT_EQ(access("/../private/letters").second, 0700U);
}

TEST_P(SafeFolders, OpenNoPrivateFolderInPlaceOfTheDraft) {
    write({{"system\\door.psd", "shared"}, {"private\\diary.txt", "mine"}}, "C:\\");
    share("/../private", ::getegid(), 0750);
    SafeFolder folder("C:\\system");
    const std::string draft = places.machine("home/.system.new");
    std::filesystem::rename(draft, draft + "er");
    std::filesystem::rename(places.machine("home/private"), draft);
    static_cast<void>(folder.commit());
    EXPECT_EQ(access("").second, 0750U);
}
