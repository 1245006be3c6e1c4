#include "platform/files/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "platform/files/RequiredFolder.h"
#include "platform/files/SafeFolder.h"
#include "tests/support/TemporaryPlaces.h"

namespace fs = std::filesystem;

namespace {

void put(const std::string& machinePath, const std::string& content = "x") {
    fs::create_directories(fs::path(machinePath).parent_path());
    std::ofstream(machinePath, std::ios::binary) << content;
}

std::vector<std::string> names(const std::vector<files::Entry>& entries) {
    std::vector<std::string> result;
    for (const files::Entry& entry : entries) result.push_back(entry.name);
    return result;
}

}  // namespace

class Files : public InPlaces {
  protected:
    std::string home(const std::string& path) const { return places.machine("home/" + path); }
};

TEST_F(Files, ProgramPathsLeadToTheirPlaces) {
    const struct {
        std::string program, machine;
    } cases[] = {
        {"C:\\a\\b.txt", home("a/b.txt")},
        {"c:/a\\\\..\\.\\b\\", home("b")},
        {"C:\\..\\..\\b", home("b")},
        {"C:\\missing\\..\\b", home("b")},
        {"C:\\program files\\BRISA\\system", places.machine("installation/system")},
        {"C:\\Program Files\\Brisa\\..\\x", home("Program Files/x")},
        {"C:\\Program Files\\Brisano", home("Program Files/Brisano")},
        {"T:\\x", places.machine("temporary/x")},
        {"Z:\\", "/"},
        {"Z:\\etc\\x", "/etc/x"},
        {"", ""},
        {"X:\\a", ""},
        {"C:a", ""},
        {"a\\b", ""},
        {"..\\C:\\a", ""},
        {"\\\\server\\a", ""},
        {std::string("C:\\a\0b", 6), ""},
    };
    for (const auto& row : cases) EXPECT_EQ(files::toMachine(row.program), row.machine) << row.program;
}

TEST_F(Files, EveryMachinePathComesBackToTheSameFile) {
    const std::string inHome[] = {
        "Caf\u00E9/\u4E2D\u6587 \U0001F600.qx6",
        "back\\slash?.txt",
        "?4E2D.txt",
        "no utf-8 \xFF\xC3(.txt",
        "\u0080\u20AC\uFFFD",
        "a:b",
        "Program Files/Brisa/mine.txt",  // where the installation hides it
        "Temp/course.qx6",
    };
    for (const std::string& name : inHome) {
        const std::string program = files::fromMachine(home(name));
        EXPECT_EQ(files::toMachine(program), home(name)) << program;
        EXPECT_EQ(program.find('/'), std::string::npos);
    }
    EXPECT_EQ(files::fromMachine(home("\u4E2D.txt")), "C:\\?4E2D.txt");
    EXPECT_EQ(files::fromMachine(home("Temp/x")), "C:\\Temp\\x");
    EXPECT_TRUE(files::fromMachine(home("Program Files/Brisa/mine.txt")).starts_with("Z:\\"));
    EXPECT_EQ(files::fromMachine(places.machine("installation")), "C:\\Program Files\\Brisa");
    EXPECT_EQ(files::fromMachine(places.machine("home")), "C:\\");
    EXPECT_EQ(files::fromMachine(places.machine("temporary/a/../b/")), "T:\\b\\");
    EXPECT_EQ(files::fromMachine("/"), "Z:\\");
}

TEST_F(Files, AnEscapeNeverMakesAStepOrASeparator) {
    EXPECT_EQ(files::toMachine("C:\\a?002Fb"), home("a?002Fb"));
    EXPECT_EQ(files::toMachine("C:\\a\\?002E?002E\\b"), home("a/?002E?002E/b"));
}

TEST_F(Files, NamesMatchInAnyLetterCase) {
    put(home("Bilder/\u00C9t\u00E9.PNG"), "12345");
    EXPECT_TRUE(files::exists("c:\\BILDER\\\xE9T\xC9.png"));
    EXPECT_EQ(files::size("c:\\BILDER\\\xE9T\xC9.png"), 5);
    EXPECT_EQ(files::nameOnDisk("C:\\bilder\\\xE9t\xE9.png"), "\xC9t\xE9.PNG");
    // A file replaces the one that differs in letter case only; the exact spelling goes first where both exist.
    ASSERT_TRUE(files::write("C:\\bilder\\\xE9t\xE9.png", "new"));
    EXPECT_EQ(files::read("C:\\Bilder\\\xC9t\xE9.PNG"), "new");
    EXPECT_EQ(names(files::list("C:\\Bilder")).size(), 1u);
    put(home("Bilder/\u00E9t\u00E9.png"), "other");
    EXPECT_EQ(files::read("C:\\bilder\\\xE9t\xE9.png"), "other");
}

TEST_F(Files, AFileIsNoFolder) {
    put(home("a/b.txt"));
    EXPECT_FALSE(files::exists("C:\\a"));
    EXPECT_FALSE(files::exists("C:\\a\\b.txt\\"));
    EXPECT_FALSE(files::exists(""));
    EXPECT_FALSE(files::folderExists("C:\\a\\b.txt"));
    EXPECT_FALSE(files::folderExists(""));
    EXPECT_TRUE(files::folderExists("C:\\a\\"));
    EXPECT_TRUE(files::folderExists("C:\\"));
}

TEST_F(Files, NamesOfAProjectStayInTheirFolder) {
    put(home("project/images/a.png"));
    put(home("secret.txt"));
    fs::create_symlink(home("secret.txt"), home("project/images/link.png"));
    fs::create_symlink("a.png", home("project/images/near.png"));
    const std::string folder = "C:\\project\\images\\";
    for (const std::string name : {"a.png", "sub\\b.png", "missing.png", "near.png", "a..b"}) {
        EXPECT_EQ(files::inside(folder, name), folder + name);
    }
    for (const std::string name :
         {"", "  ", "..\\x", "sub/../../x", "C:\\secret.txt", "c:secret.txt", "\\x", "/x", ".", "link.png"}) {
        EXPECT_EQ(files::inside(folder, name), "") << name;
    }
    EXPECT_EQ(files::inside("", "a.png"), "");
}

TEST_F(Files, ACourseHoldsOnlyNamesThatEveryMachineHolds) {
    for (const char* name : {"a.png", "Caf\xE9 (2).pdf", "console.txt", "com10.txt", "auxiliary", ".x", "a.b.c"}) {
        EXPECT_TRUE(files::fitsACourse(name)) << name;
    }
    for (const char* name : {"", " ", "What?.pdf", "a:b.txt", "a\\b", "a/b", "a\tb", "x.", "x ", "aux.png", "COM7",
                             "Nul.a.b", "?0141a.mp3"}) {
        EXPECT_FALSE(files::fitsACourse(name)) << name;
    }
}

TEST_F(Files, ListsOneLevelByPattern) {
    for (const std::string name : {"b.js", "A.JS", "exit.png", "exit.gif", "readme", ".hidden", "stem1.swf"})
        put(home("f/" + name));
    fs::create_directory(home("f/Folder"));
    const struct {
        std::string pattern;
        files::Listed listed;
        std::vector<std::string> expected;
    } cases[] = {
        {"*.*", files::Listed::PlainFiles, {"A.JS", "b.js", "exit.gif", "exit.png", "readme", "stem1.swf"}},
        {"*",
         files::Listed::Everything,
         {".hidden", "A.JS", "b.js", "exit.gif", "exit.png", "Folder", "readme", "stem1.swf"}},
        {"*.js", files::Listed::PlainFiles, {"A.JS", "b.js"}},
        {"STEM*.swf", files::Listed::PlainFiles, {"stem1.swf"}},
        {"*.", files::Listed::Everything, {"Folder", "readme"}},
        {"?.js", files::Listed::PlainFiles, {"A.JS", "b.js"}},
        {"*e*i*f*", files::Listed::PlainFiles, {"exit.gif"}},
        {"none.*", files::Listed::PlainFiles, {}},
    };
    for (const auto& row : cases)
        EXPECT_EQ(names(files::list("C:\\f\\", row.pattern, row.listed)), row.expected) << row.pattern;
    EXPECT_EQ(files::firstMatch("C:\\f", "EXIT.*"), "exit.gif");
    EXPECT_EQ(files::firstMatch("C:\\missing", "*"), "");
}

TEST_F(Files, FailuresHaveTheirNumberAndName) {
    put(home("file.txt"));
    put(home("locked.txt"), "old");
    fs::permissions(home("locked.txt"), fs::perms::owner_read);
    const struct {
        files::Outcome outcome;
        int error;
        std::string path;
    } cases[] = {
        {files::createFolder("C:\\no\\folder"), errors::kPathNotFound, "C:\\no\\folder"},
        {files::createFolder("C:\\file.txt"), errors::kNoAccess, "C:\\file.txt"},
        {files::createFolder("X:\\a"), errors::kPathNotFound, "X:\\a"},
        {files::createFolders("C:\\file.txt\\a"), errors::kPathNotFound, "C:\\file.txt\\a"},
        {files::write("C:\\no\\file", "x"), errors::kPathNotFound, "C:\\no\\file"},
        {files::write("C:\\locked.txt", "x"), errors::kNoAccess, "C:\\locked.txt"},
        {files::copyFile("C:\\missing", "C:\\copy", files::Existing::Replace), errors::kFileNotFound, "C:\\missing"},
        {files::copyFile("C:\\file.txt", "C:\\locked.txt", files::Existing::Replace), errors::kNoAccess,
         "C:\\locked.txt"},
        {files::rename("C:\\file.txt", "C:\\LOCKED.txt"), errors::kNoAccess, "C:\\LOCKED.txt"},
        {files::removeFolder("C:\\"), errors::kNoAccess, "C:\\"},
        {files::removeFolder("C:\\missing"), 0, ""},
        {files::removeFile("C:\\missing"), 0, ""},
    };
    for (const auto& row : cases) {
        EXPECT_EQ(row.outcome.error, row.error) << row.path;
        EXPECT_EQ(row.outcome.path, row.path);
    }
    EXPECT_EQ(files::read("C:\\locked.txt"), "old");
    EXPECT_EQ(names(files::list("C:\\", "*", files::Listed::Everything)),
              (std::vector<std::string>{"file.txt", "locked.txt"}));
    EXPECT_THROW(files::read("C:\\missing"), RuntimeError);
}

TEST_F(Files, AFolderCopyGoesOnAfterAFailureAndTellsTheFirst) {
    for (const std::string name : {"a.txt", "b.txt", "sub/c.txt", "sub/.hidden"}) put(home("from/" + name), name);
    put(home("secret.txt"), "secret");
    fs::create_symlink(home("secret.txt"), home("from/sub/link"));
    put(home("to/A.TXT"), "old");
    put(home("to/b.txt/in the way"));
    int steps = 0;
    const files::Outcome outcome = files::copyFolder("C:\\from\\", "C:\\to", [&] { ++steps; });
    EXPECT_EQ(outcome.path, "C:\\to\\b.txt");
    EXPECT_EQ(steps, 4);
    EXPECT_EQ(files::read("C:\\to\\a.txt"), "a.txt");
    EXPECT_EQ(files::read("C:\\to\\sub\\c.txt"), "sub/c.txt");
    EXPECT_TRUE(files::exists("C:\\to\\sub\\.hidden"));
    EXPECT_FALSE(files::exists("C:\\to\\sub\\link"));
    EXPECT_EQ(files::copyFolder("C:\\from", "C:\\new").path, "C:\\from\\sub\\link");
    EXPECT_FALSE(files::copyFolder("C:\\nowhere", "C:\\new"));
}

TEST_F(Files, AFolderCanBeCopiedIntoItself) {
    put(home("project/a.txt"));
    ASSERT_TRUE(files::copyFolder("C:\\project", "C:\\project\\copy"));
    ASSERT_TRUE(files::copyFolder("C:\\project", "C:\\project\\copy"));
    EXPECT_EQ(names(files::list("C:\\project\\copy", "*", files::Listed::Everything)),
              (std::vector<std::string>{"a.txt"}));
}

TEST_F(Files, ARequiredFolderThatWentAwayDoesNotComeBackEmpty) {
    put(home("a.txt"));
    put(home("courses/Safety/images/b.txt"));
    const files::RequiredFolder required("C:\\courses\\Safety");
    fs::rename(home("courses"), home("renamed"));
    const std::function<files::Outcome()> cases[] = {
        [] { return files::createFolders("C:\\Courses\\safety\\publish\\today"); },
        [] { return files::copyFile("C:\\a.txt", "C:\\courses\\Safety\\a.txt", files::Existing::Keep); },
        [] { return files::copyFolder("C:\\renamed", "C:\\courses\\Safety\\images"); },
    };
    for (const auto& change : cases) {
        const files::Outcome outcome = change();
        EXPECT_EQ(outcome.error, errors::kPathNotFound);
        EXPECT_TRUE(outcome.reason().starts_with(home("courses/Safety/: This folder is missing."))) << outcome.reason();
        EXPECT_FALSE(files::folderExists("C:\\courses"));
    }
    EXPECT_THROW(SafeFolder("C:\\courses\\Safety\\images"), RuntimeError);
    EXPECT_TRUE(files::createFolders("C:\\courses\\Safety 2\\images"));
    EXPECT_TRUE(files::createFolder("C:\\courses\\Safety"));
    EXPECT_TRUE(files::createFolders("C:\\courses\\Safety\\images"));
}

TEST_F(Files, RemovingAFolderLeavesWhatItsLinksNameAlone) {
    put(home("kept/a.txt"));
    put(home("gone/b/c.txt"));
    fs::create_directory_symlink(home("kept"), home("gone/b/link"));
    ASSERT_TRUE(files::removeFolder("C:\\GONE\\"));
    EXPECT_FALSE(files::folderExists("C:\\gone"));
    EXPECT_TRUE(files::exists("C:\\kept\\a.txt"));
}

// Where locks are binding, a file with an exclusive one cannot be read.
TEST_F(Files, WhatIsMarkedCanBeReadButNotMarkedAgain) {
    const files::Mark mark("C:\\a");
    EXPECT_TRUE(files::isMarked("C:\\a"));
    EXPECT_THROW(files::Mark("C:\\a"), RuntimeError);
    const int reader = ::open(home("a").c_str(), O_RDONLY | O_CLOEXEC);
    EXPECT_EQ(::flock(reader, LOCK_SH | LOCK_NB), 0);
    ::close(reader);
}
