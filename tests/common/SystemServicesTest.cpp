#include "common/SystemServices.h"

#include "common/SessionFolders.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class SystemServices : public InPlaces {
  protected:
    ScriptedQuestions user;
};

TEST_F(SystemServices, TheDocumentsFolderIsTheUsersOwn) {
    using modMenus::SpecialFolder;
    EXPECT_EQ(modMenus::FindWindowsFolder(SpecialFolder::Documents), "C:\\");
    ASSERT_TRUE(files::createFolders("C:\\Dokumente"));
    ASSERT_TRUE(files::createFolder("C:\\.config"));
    ASSERT_TRUE(files::write("C:\\.config\\user-dirs.dirs", "# comment\nXDG_DOCUMENTS_DIR=\"$HOME/Dokumente\"\n"));
    EXPECT_EQ(modMenus::FindWindowsFolder(SpecialFolder::Documents), "C:\\Dokumente");
    EXPECT_EQ(modMenus::FindWindowsFolder(SpecialFolder::ApplicationData), "C:\\.config");
}

TEST_F(SystemServices, TheTrustFileNamesTheTemporaryFolder) {
    modSetup::GetTemporaryPath();
    EXPECT_FALSE(modMenus::gWriteFlashPermissionsFile());
    ASSERT_TRUE(files::createFolders("C:\\.config\\Macromedia\\Flash Player"));
    EXPECT_TRUE(modMenus::gWriteFlashPermissionsFile());
    const std::string path = "C:\\.config\\Macromedia\\Flash Player\\#Security\\FlashPlayerTrust\\cv_kq.cfg";
    EXPECT_EQ(files::read(path), places.machine("temporary"));
    // One that an earlier run left is not rewritten, but goes at the end.
    ASSERT_TRUE(files::write(path, "old"));
    EXPECT_TRUE(modMenus::gWriteFlashPermissionsFile());
    EXPECT_EQ(files::read(path), "old");
    EXPECT_TRUE(modMenus::gRemoveFlashPermissionsFile());
    EXPECT_FALSE(files::exists(path));
}
