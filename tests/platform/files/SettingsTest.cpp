#include "platform/files/Settings.h"

#include "platform/files/Ini.h"
#include "tests/support/TemporaryPlaces.h"

class Settings : public InPlaces {};

TEST_F(Settings, KeepTheirTexts) {
    EXPECT_EQ(settings::read("Setup", "Design"), "");
    const std::string value = " C:\\B\xFCro\\=a;[b]\t";
    ASSERT_TRUE(settings::write("Setup", "Design", value));
    ASSERT_TRUE(settings::write("Recent Files", "RecentFile1", "C:\\x\\|y"));
    ASSERT_TRUE(settings::write("Setup", "Other", "2"));
    EXPECT_EQ(settings::read("setup", "DESIGN"), value);
    EXPECT_EQ(settings::read("Recent Files", "RecentFile1"), "C:\\x\\|y");
    EXPECT_EQ(settings::read("Recent Files", "Design"), "");
    EXPECT_FALSE(settings::write("Setup", "Design", "two\r\nlines"));
    EXPECT_EQ(settings::read("Setup", "Design"), value);
}

TEST_F(Settings, TellWhenTheyCannotBeStored) {
    ASSERT_TRUE(files::write("C:\\.config", "a file where the folder should be"));
    EXPECT_FALSE(settings::write("Setup", "Design", "1"));
    EXPECT_EQ(settings::read("Setup", "Design"), "");
}

TEST_F(Settings, IniFilesAreReadWithoutRegardToCase) {
    const std::string path = "C:\\a.ini";
    ASSERT_TRUE(files::write(path, "Title=outside\r\n[Main]\r\n title = A;b \r\nLong=" + std::string(200, 'x') +
                                       "\r\n[other]\r\ntitle=no\r\n"));
    const struct {
        std::string section, key, expected;
    } cases[] = {{"main", "TITLE", "A;b"},
                 {"main", "long", std::string(143, 'x')},
                 {"main", "none", "fallback"},
                 {"none", "title", "fallback"}};
    for (const auto& row : cases) EXPECT_EQ(ini::read(row.section, row.key, "fallback", path), row.expected) << row.key;
    EXPECT_EQ(ini::read("main", "title", "fallback", "C:\\missing.ini"), "fallback");
}

TEST_F(Settings, WritingAnIniKeyKeepsEveryOtherLine) {
    const std::string path = "C:\\a.ini";
    const struct {
        std::string before, section, key, value, after;
    } cases[] = {
        {"", "main", "a", "1", "[main]\r\na=1\r\n"},
        {"; note\r\n[main]\r\nA = 0\r\nb=2\r\n", "MAIN", "a", "1", "; note\r\n[main]\r\na=1\r\nb=2\r\n"},
        {"[main]\nb=2\n\n[other]\na=3\n", "main", "a", "1", "[main]\nb=2\na=1\n\n[other]\na=3\n"},
        {"[main]\r\nb=2", "main", "a", "1", "[main]\r\nb=2\r\na=1\r\n"},
        {"[main]\r\nb=2", "new", "a", "1\r\n[x]", "[main]\r\nb=2\r\n[new]\r\na=1 [x]\r\n"},
    };
    for (const auto& row : cases) {
        ASSERT_TRUE(files::write(path, row.before));
        ASSERT_TRUE(ini::write(row.section, row.key, row.value, path));
        EXPECT_EQ(files::read(path), row.after);
    }
}
