#include "editor/project/RecentFiles.h"

#include <gtest/gtest.h>

#include "common/ProgramSettings.h"
#include "platform/Text.h"
#include "platform/files/Settings.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

class RecentFiles : public InPlaces {
  protected:
    ~RecentFiles() override { program() = {}; }
    // Opens the projects "1", "2" …; returns the names that are listed then.
    std::string listedAfter(const std::string& names) {
        for (const char name : names) modRecent::WriteRecentFiles("C:\\", std::string(1, name));
        std::string listed;
        for (const auto& file : modRecent::GetRecentFiles()) listed += file.entry.substr(4);
        return listed;
    }
};

}  // namespace

TEST_F(RecentFiles, TheLatestComesFirstAndTheOldestOfNineGoes) {
    program().giMRU = 9;
    EXPECT_EQ(listedAfter("123456789"), "987654321");
    EXPECT_EQ(listedAfter("9"), "987654321");
    EXPECT_EQ(listedAfter("6"), "698754321");
    EXPECT_EQ(listedAfter("A"), "A69875432");
    program().giMRU = 3;
    EXPECT_EQ(listedAfter(""), "A69");
    program().giMRU = 0;
    EXPECT_EQ(listedAfter(""), "");
}

TEST_F(RecentFiles, ShowTheFileOfEitherFormatAndLeadToIt) {
    ASSERT_TRUE(files::createFolder("C:\\Courses"));
    ASSERT_TRUE(files::write("C:\\Courses\\new.qx6", ""));
    ASSERT_TRUE(files::write("C:\\Courses\\old.qx5", ""));
    for (const char* name : {"gone", "old", "new"}) modRecent::WriteRecentFiles(" C:\\Courses\\ ", name);
    ASSERT_TRUE(settings::write("Recent Files", "RecentFile4", "no bar"));

    const auto files = modRecent::GetRecentFiles();
    ASSERT_EQ(files.size(), 4u);
    EXPECT_EQ(files[0].caption, "1. " + files::shown("C:\\Courses\\new.qx6"));
    EXPECT_EQ(files[1].caption, "2. " + files::shown("C:\\Courses\\old.qx5"));
    EXPECT_EQ(files[2].caption, files::shown("C:\\Courses\\") + "|gone");
    EXPECT_EQ(files[3].caption, "no bar");
    EXPECT_EQ(modRecent::GetRecentFiles_SplitEntry(files[1].entry), "C:\\Courses\\old.qx5");
    EXPECT_EQ(modRecent::GetRecentFiles_SplitEntry(files[2].entry), "");
}
