#include "common/InputChecks.h"

#include "common/Captions.h"
#include "common/DescriptionFiles.h"
#include "common/Paths.h"
#include "document/pages/SubtitleLines.h"
#include "output/Escapes.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

TEST(InputChecks, TextsAreFilledAndProjectNamesFitAFolder) {
    const struct {
        std::string text, field, warning;
    } cases[] = {
        {"  ", "Project Title", "Please enter a valid Project Title."},
        {"My:Course", "Project Title", ""},
        {"  My Course ", "Project Name", ""},
        {"", "Project Name", "Please enter a valid Project Name."},
        {"..", "Project Name", "Please enter a valid Project Name.\r\nIt cannot begin with a point."},
        {".NET basics", "Project Name", "Please enter a valid Project Name.\r\nIt cannot begin with a point."},
        {"My:Course", "Project Name",
         "Please enter a valid Project Name.\r\nA project name cannot contain the following characters.\r\n   "
         "\\/:*?<>|\""},
    };
    for (const auto& row : cases) {
        ScriptedQuestions user;
        if (!row.warning.empty()) user.expect(row.warning);
        EXPECT_EQ(modCheck::gCheckTextEntry(row.text, row.field), row.warning.empty()) << row.text;
        EXPECT_EQ(user.asked().empty() ? "" : user.asked()[0].text, row.warning);
    }
}

TEST(InputChecks, AWordHasThreeCharactersAndNoBlank) {
    for (const std::string text : {"abc", " http://a.b "}) EXPECT_TRUE(modCheck::gCheckTextNoSpaces(text, "Address"));
    for (const std::string text : {"", "ab", "a b c"}) {
        ScriptedQuestions user;
        user.expect("Warning|Please enter a valid Address.");
        EXPECT_FALSE(modCheck::gCheckTextNoSpaces(text, "Address")) << text;
    }
}

TEST(InputChecks, AMissingFolderIsToldOnRequest) {
    TemporaryPlaces places;
    ScriptedQuestions user;
    EXPECT_TRUE(modCheck::gCheckFolderExists("C:\\", true));
    EXPECT_FALSE(modCheck::gCheckFolderExists("C:\\missing", false));
    user.expect("Warning|" + files::shown("C:\\missing") + " not recognised as a valid folder.");
    EXPECT_FALSE(modCheck::gCheckFolderExists("C:\\missing", true));
}

TEST(Paths, AreTakenApartAtTheLastBackslash) {
    const struct {
        std::string path, folder, name;
    } cases[] = {
        {"C:\\a\\b.txt", "C:\\a\\", "b.txt"}, {"C:\\a\\", "C:\\a\\", ""}, {"b.txt", "b.txt", "b.txt"}, {"", "", ""}};
    for (const auto& row : cases) {
        EXPECT_EQ(modMain::GetFolderOfPath(row.path), row.folder);
        EXPECT_EQ(modMain::GetFileNameOfPath(row.path), row.name);
    }
    std::string folder = "c:\\A\\";
    modMain::DoImageFlashSelect_SetPath("b.txt", "C:\\a\\b.txt", folder);
    EXPECT_EQ(folder, "c:\\A\\");
    modMain::DoImageFlashSelect_SetPath("b.txt", "C:\\other\\b.txt", folder);
    EXPECT_EQ(folder, "C:\\other\\");
}

TEST(Paths, AFolderDialogStartsWithoutAClosingBackslash) {
    const struct {
        std::string path, start;
    } cases[] = {{"", "C:\\"},         {"C:", "C:\\"},           {"c:\\", "c:\\"},
                 {"C:\\a\\", "C:\\a"}, {"C:\\a\\\\", "C:\\a\\"}, {"Q:\\", "Q:"}};
    for (const auto& row : cases) EXPECT_EQ(modFolder::FixFolderPath(row.path), row.start);
}

TEST(TypedTexts, KeysCaptionsAndFillers) {
    for (const int key : {13, 8, int{'0'}, int{'9'}, int{'-'}, int{'.'}, 1}) {
        int passed = key;
        modVorl::DigitsOnlyKeyPress(passed);
        EXPECT_EQ(passed, key == '-' || key == '.' || key == 1 ? 0 : key);
    }
    EXPECT_EQ(modVorl::EscapeAmpersands(" A&B && C "), "A&&B &&&& C");
    EXPECT_EQ(modVorl::PadString(6, "FF", "0"), "0000FF");
    EXPECT_EQ(modVorl::PadString(1, "FF", "0"), "FF");
    EXPECT_EQ(modVersion6::gASCII_ExtendClean("\x93"
                                              "Don\x92t\x94 \x96 caf\xE9\x82 5\xA0kg"),
              "\"Don't\" - caf\xE9, 5 kg");
    EXPECT_EQ(modPage::gWriteHTML_DoLineBreaks("a\r\nb\nc"), "a<br>b\nc");
}

TEST(DescriptionFiles, AnIniValueEndsAtItsComment) {
    TemporaryPlaces places;
    ASSERT_TRUE(files::write("C:\\a.ini", "[main]\r\nTitle=Blue ; comment\r\nDesc=;none\r\n"));
    EXPECT_EQ(modVorl::ReadIni("main", "title", "", "C:\\a.ini"), "Blue");
    EXPECT_EQ(modVorl::ReadIni("main", "desc", "x", "C:\\a.ini"), "");
    EXPECT_EQ(modVorl::ReadIni("main", "none", "Not Found ; x", "C:\\a.ini"), "Not Found");
    ScriptedQuestions user;
    user.expect("Warning|Could not write " + files::shown("C:\\no\\a.ini"));
    EXPECT_FALSE(modVorl::WriteIni("main", "Title", "x", "C:\\no\\a.ini"));
}
