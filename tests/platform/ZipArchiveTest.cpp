#include "platform/zip/ZipArchive.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <gtest/gtest.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <random>
#include <set>

#include "tests/support/FullDisk.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

// Cannot be made smaller.
std::string noise(std::size_t length) {
    std::mt19937 random;
    std::string bytes(length, ' ');
    for (char& byte : bytes) byte = static_cast<char>(random());
    return bytes;
}

bool isConnected = false;  // whether the user's home is a network disk that the file manager has connected

bool isWrittenAtHome(std::FILE* file) {
    std::error_code error;
    const std::string path = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(::fileno(file)), error);
    return path.starts_with(files::places().home) && (::fcntl(::fileno(file), F_GETFL) & O_ACCMODE) != O_RDONLY;
}

class ZipArchives : public InPlaces {
  protected:
    void SetUp() override {
        ASSERT_TRUE(files::createFolders("C:\\Course\\images\\user"));
        ASSERT_TRUE(files::createFolders("C:\\Backups"));
        ASSERT_TRUE(files::write("C:\\Course\\course.qx5", "project"));
        ASSERT_TRUE(files::write("C:\\Course\\.hidden", "hidden"));
        ASSERT_TRUE(files::write("C:\\Course\\images\\user\\Z\xFCrich lake.bmp", std::string(300'000, 'p')));
    }
};

}  // namespace

// In place of the system's own in this test program.
extern "C" int fseeko(std::FILE* file, off_t place, int from) {
    static const auto real = reinterpret_cast<int (*)(std::FILE*, off_t, int)>(::dlsym(RTLD_NEXT, "fseeko"));
    if (!isConnected || !isWrittenAtHome(file)) return real(file, place, from);
    errno = EOPNOTSUPP;
    return -1;
}

TEST_F(ZipArchives, HoldTheWholeFolder) {
    ASSERT_TRUE(archives::pack("C:\\Course\\", "C:\\Backups\\a.zip"));
    EXPECT_EQ(archives::read("C:\\Backups\\a.zip", "course.qx5"), "project");
    EXPECT_EQ(archives::read("C:\\Backups\\a.zip", ".hidden"), "hidden");
    EXPECT_EQ(archives::read("C:\\Backups\\a.zip", "images/user/Z\xC3\xBCrich lake.bmp"), std::string(300'000, 'p'));
    EXPECT_FALSE(archives::read("C:\\Backups\\a.zip", "gone"));
    EXPECT_FALSE(archives::read("C:\\Backups\\gone.zip", "course.qx5"));
    EXPECT_LT(files::size("C:\\Backups\\a.zip"), 10'000);
}

TEST_F(ZipArchives, GoToANetworkDiskOnWhichTheLibraryCannotWrite) {
    isConnected = true;
    const files::Outcome packed = archives::packOver("C:\\Course\\", "C:\\Backups\\a.zip", [](int) { return true; });
    isConnected = false;
    ASSERT_TRUE(packed) << packed.reason();
    EXPECT_EQ(archives::read("C:\\Backups\\a.zip", "course.qx5"), "project");
    EXPECT_EQ(files::list("C:\\Backups", "*", files::Listed::Everything).size(), 1u);
    EXPECT_TRUE(std::filesystem::is_empty(places.machine("temporary")));
}

TEST_F(ZipArchives, NeverHoldThePlaceThatTheyGoTo) {
    ASSERT_TRUE(files::write("C:\\Backups\\old.zip", "old"));
    ASSERT_TRUE(archives::pack("C:\\", "C:\\Backups\\a.zip"));
    EXPECT_EQ(archives::read("C:\\Backups\\a.zip", "Course/course.qx5"), "project");
    EXPECT_FALSE(archives::read("C:\\Backups\\a.zip", "Backups/old.zip"));
}

TEST_F(ZipArchives, AreWholeOrNotThere) {
    const auto nothingLeft = [] { return files::list("C:\\Backups", "*", files::Listed::Everything).empty(); };
    std::string growing;
    const auto grow = [&](int) { return bool(files::write("C:\\Course\\course.qx5", growing += "more")); };
    EXPECT_FALSE(archives::pack("C:\\Course", "C:\\Backups\\a.zip", grow));
    EXPECT_TRUE(nothingLeft());

    ASSERT_TRUE(files::write("C:\\Course\\noise", noise(300'000)));
    {
        const FullDisk disk(20'000);
        EXPECT_EQ(archives::pack("C:\\Course", "C:\\Backups\\a.zip").reason(),
                  files::shown("C:\\Backups\\a.zip") + ": Write error: File too large");
    }
    EXPECT_TRUE(nothingLeft());

    ASSERT_TRUE(files::write("C:\\Backups\\a.zip", "somebody else's"));
    EXPECT_FALSE(archives::pack("C:\\Course", "C:\\Backups\\a.zip"));
    EXPECT_EQ(files::read("C:\\Backups\\a.zip"), "somebody else's");
}

TEST_F(ZipArchives, TellTheirProgressByBytesNotByFiles) {
    ASSERT_TRUE(files::write("C:\\Course\\film", noise(8'000'000)));
    std::set<int> told;
    ASSERT_TRUE(archives::pack("C:\\Course", "C:\\Backups\\a.zip", [&](int percent) {
        told.insert(percent);
        return true;
    }));
    EXPECT_GT(told.size(), 90u);
}

TEST_F(ZipArchives, StoreWhatIsCompressedAlready) {
    ASSERT_TRUE(files::write("C:\\Course\\film.FLV", std::string(100'000, 'f')));
    ASSERT_TRUE(archives::pack("C:\\Course\\", "C:\\Backups\\a.zip"));
    EXPECT_NEAR(files::size("C:\\Backups\\a.zip"), 105'000, 5'000);
    EXPECT_EQ(archives::read("C:\\Backups\\a.zip", "film.FLV"), std::string(100'000, 'f'));
}

TEST_F(ZipArchives, ABackupTakesANameThatIsNoUtf8) {
    ASSERT_TRUE(files::write("C:\\Course\\" + files::nameFromMachine("caf\xE9.txt"), "menu"));
    EXPECT_TRUE(archives::pack("C:\\Course\\", "C:\\Backups\\a.zip"));
}

TEST_F(ZipArchives, TheFileOfARunningPackIsNoLeftover) {
    EXPECT_TRUE(archives::packOver("C:\\Course\\", "C:\\Backups\\a.zip", [](int) {
        archives::removeLeftovers("C:\\Backups");
        return true;
    }));
}
