#include "common/FileServices.h"

#include "common/FileWarnings.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class FileServices : public InPlaces {
  protected:
    static void put(const std::string& path, const std::string& content = "x") {
        ASSERT_TRUE(files::write(path, content));
    }
    ScriptedQuestions user;
};

TEST_F(FileServices, CreateFolderTellsWhatItMade) {
    put("C:\\taken");
    EXPECT_TRUE(modSetup::CreateFolder("C:\\new\\", "Could not create folder at"));
    EXPECT_FALSE(modSetup::CreateFolder("C:\\NEW", "Could not create folder at"));
    EXPECT_FALSE(modSetup::CreateFolder("", "Could not create folder at"));
    user.expect("Create Folder|Could not create folder at:\r\r" + files::shown("C:\\taken") +
                "\r\rYou do not have write permissions");
    EXPECT_FALSE(modSetup::CreateFolder("C:\\taken", "Could not create folder at"));
    user.expect("Form: Setup Mod\rRoutine: create Folder\rError 76");
    EXPECT_FALSE(modSetup::CreateFolder("C:\\no\\parent", "Could not create folder at"));
}

TEST_F(FileServices, ACopyThatFailsIsToldByName) {
    put("C:\\a", "new");
    put("C:\\b", "old");
    EXPECT_TRUE(modMain::CopyFileShell("C:\\a", "C:\\b", false));
    EXPECT_EQ(files::read("C:\\b"), "old");
    EXPECT_TRUE(modMain::CopyFileShell("C:\\a", "C:\\b", true));
    EXPECT_EQ(files::read("C:\\b"), "new");
    EXPECT_TRUE(modMain::CopyFileShell("C:\\a", "C:\\made\\on\\the way", false));
    EXPECT_FALSE(modMain::CopyFileShell("", "C:\\b", true));
    user.expect("Warning|Could not copy " + files::shown("C:\\missing") + ": ");
    EXPECT_FALSE(modMain::CopyFileShell("C:\\missing", "C:\\c", false));
}

TEST_F(FileServices, OneBoxTellsTheFailuresOfOneWork) {
    {
        FileWarnings together;
        for (int i = 1; i <= 20; ++i) {
            FileWarnings inner;
            EXPECT_FALSE(modMain::CopyFileShell("C:\\missing" + std::to_string(i), "C:\\c", true));
        }
        EXPECT_TRUE(user.asked().empty());
        user.expect("missing15: ");
    }
    ASSERT_EQ(user.asked().size(), 1u);
    EXPECT_TRUE(user.asked()[0].text.ends_with("\r... and 5 more"));
}

TEST_F(FileServices, AFolderCopyTellsWhatFailed) {
    struct Counted : Progress {
        void text(const std::string& text) override { caption = text; }
        void letEventsRun() override { ++events; }
        std::string caption;
        int events = 0;
    } progress;
    put("C:\\a");
    ASSERT_TRUE(files::createFolders("C:\\from\\sub"));
    put("C:\\from\\a");
    put("C:\\from\\sub\\b");
    EXPECT_TRUE(modFileMan::apiFolderCopy("C:\\from", "C:\\to\\", "Copying", "Could not copy to", progress));
    EXPECT_TRUE(files::exists("C:\\to\\sub\\b"));
    EXPECT_EQ(progress.caption, "Copying");
    EXPECT_EQ(progress.events, 2);
    EXPECT_FALSE(modFileMan::apiFolderCopy("", "C:\\to", ""));
    user.expect("Warning|Could not copy " + files::shown("C:\\missing"));
    EXPECT_FALSE(modFileMan::apiFolderCopy("C:\\missing", "C:\\to", "Could not copy to"));
}

TEST_F(FileServices, AListingHoldsTheSubfoldersTwice) {
    ASSERT_TRUE(files::createFolders("C:\\f\\sub"));
    put("C:\\f\\a.txt");
    const modFileMan::clsFold folder = modFileMan::apiFolderGet("C:\\f\\");
    ASSERT_EQ(folder.files.size(), 2u);
    EXPECT_EQ(folder.files[0].stShort, "a.txt");
    ASSERT_EQ(folder.subFolders.size(), 1u);
    EXPECT_EQ(folder.subFolders[0].path, "C:\\f\\sub");
}

TEST_F(FileServices, ClearingAFolderKeepsWhatTheListNames) {
    const struct {
        std::vector<std::string> keep;
        bool exact;
        std::vector<std::string> left;
    } cases[] = {
        {{"b.GIF"}, false, {"ab.gif", "b.gif"}},
        {{"b.gif", "c:\\F\\c.gif"}, true, {"c.gif"}},
        {{}, false, {}},
    };
    ASSERT_TRUE(files::createFolders("C:\\f\\folder"));
    for (const auto& row : cases) {
        for (const std::string name : {"ab.gif", "b.gif", "c.gif"}) put("C:\\f\\" + name);
        EXPECT_TRUE(modMain::gRemoveFilesFromFolder("C:\\f\\", row.keep, row.exact));
        std::vector<std::string> left;
        for (const files::Entry& entry : files::list("C:\\f")) left.push_back(entry.name);
        EXPECT_EQ(left, row.left);
    }
    EXPECT_TRUE(files::folderExists("C:\\f\\folder"));
}

TEST_F(FileServices, AFolderIsRenamedOnlyToAFreeName) {
    ASSERT_TRUE(files::createFolder("C:\\section_1"));
    ASSERT_TRUE(files::createFolder("C:\\section_2"));
    EXPECT_FALSE(modSetup::RenameFolder("C:\\section_1\\", "C:\\section_2\\"));
    EXPECT_FALSE(modSetup::RenameFolder("C:\\section_7", "C:\\section_8"));
    EXPECT_TRUE(modSetup::RenameFolder("C:\\section_1\\", "C:\\section_3\\"));
    EXPECT_TRUE(files::folderExists("C:\\section_3"));
    EXPECT_FALSE(files::folderExists("C:\\section_1"));
}
