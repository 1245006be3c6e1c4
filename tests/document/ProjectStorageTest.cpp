#include "document/ProjectStorage.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "document/PageIndex.h"
#include "document/ProjectFile.h"
#include "tests/document/SmallCourse.h"
#include "tests/support/MadeProject.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using questions::Answer;

const std::string kReady = "Are you ready to save this project";
const std::string kReplace = "Do you want to replace it?";
const std::string kNew = "new";  // in place of what was saved

// The project files in the user's folder with their contents.
std::map<std::string, std::string> found(const std::string& saved) {
    std::map<std::string, std::string> result;
    for (const files::Entry& entry : files::list("C:\\")) {
        const std::string content = files::read("C:\\" + entry.name);
        result[entry.name] = content == saved ? kNew : content;
    }
    return result;
}

struct Panel : Progress {
    void text(const std::string& text) override { texts.push_back(text); }
    std::vector<std::string> texts;
};

class ProjectStorage : public InPlaces {
  protected:
    bool save(int code = kFormat60) { return modHardDisk::HardDisk_FileSave(code, place, project, panel); }

    ScriptedQuestions user;
    Project project = madeProject(1, Version::c6);
    ProjectPlace place{"C:\\", "a"};
    Panel panel;
};

}  // namespace

TEST_F(ProjectStorage, WritesOneFileAndLeavesTheOthersUnlessTheUserAgrees) {
    using Files = std::map<std::string, std::string>;
    struct Case {
        int code;
        bool bVersion6;
        Files before;
        std::vector<std::pair<std::string, Answer>> asked;
        Files after;
        bool version6After;
    };
    const std::vector<Case> cases{
        {60, true, {}, {}, {{"a.qx6", kNew}}, true},
        {60, true, {{"a.qx5", "5"}, {"a.qx6", "6"}}, {}, {{"a.qx5", "5"}, {"a.qx6", kNew}}, true},
        {60, false, {{"a.qx5", "5"}}, {{kReady, Answer::Yes}}, {{"a.qx6", kNew}}, true},
        {60, false, {{"a.qx5", "5"}}, {{kReady, Answer::No}}, {{"a.qx5", "5"}}, false},
        {60,
         false,
         {{"a.qx5", "5"}, {"a.qx6", "6"}},
         {{kReady, Answer::Yes}, {kReplace, Answer::No}},
         {{"a.qx5", "5"}, {"a.qx6", "6"}},
         false},
        {60,
         false,
         {{"a.qx5", "5"}, {"a.qx6", "6"}},
         {{kReady, Answer::Yes}, {kReplace, Answer::Yes}},
         {{"a.qx6", kNew}},
         true},
        {52, true, {{"a.qx6", "6"}}, {}, {{"a.qx5", kNew}, {"a.qx6", "6"}}, true},
        {54, false, {{"a.qx5", "5"}}, {}, {{"a.qx5", kNew}}, false},
    };
    for (std::size_t i = 0; i < cases.size(); ++i) {
        SCOPED_TRACE(i);
        const Case& each = cases[i];
        for (const files::Entry& entry : files::list("C:\\")) ASSERT_TRUE(files::removeFile("C:\\" + entry.name));
        for (const auto& [name, content] : each.before) ASSERT_TRUE(files::write("C:\\" + name, content));
        for (const auto& [question, answer] : each.asked) user.expect(question, answer);
        place = {"C:\\", "a", each.bVersion6};

        EXPECT_EQ(save(each.code), each.after != each.before);
        EXPECT_EQ(found(writeProject(project, each.code)), each.after);
        EXPECT_EQ(place.bCurrentFormatFile, each.version6After);
    }
}

TEST_F(ProjectStorage, ASaveChangesNothingButAMissingCookieStamp) {
    project.recProject.stCookieExtra = " ";
    project.arrTEXT[1].stText1 = " with blanks ";
    Project before = project;
    ASSERT_TRUE(save());
    EXPECT_EQ(project.recProject.stCookieExtra.size(), 12u);
    before.recProject.stCookieExtra = project.recProject.stCookieExtra;
    EXPECT_TRUE(project == before);

    ASSERT_TRUE(save(kFormat52));
    EXPECT_TRUE(project == before);
    EXPECT_EQ(panel.texts.front(), "Saving: 50%");
    EXPECT_EQ(panel.texts.back(), "");
}

TEST_F(ProjectStorage, ATextThatIsTooLongIsNamedAndTheOldFileStays) {
    project = {};
    project.arrPageIndex = {{.Title = "Course"},
                            {.Title = "Section", .Kind = SECTION_ENTRY},
                            {.Title = "Lifting loads", .Kind = PAGE_ENTRY, .TemplateType = JUKEBOX}};
    project.arrJUKEBOX = {{.iPageIndex = 2}};
    project.arrJUKEBOXItems = {
        {.iOwner = 1, .stTranscript = "{\\rtf1 Bend your knees\\par " + std::string(33000, 'x')}};
    ASSERT_TRUE(files::write("C:\\a.qx6", "old"));
    user.expect("page 1.1 \"Lifting loads\" is too long:\r\rBend your knees...");
    EXPECT_FALSE(save());
    EXPECT_EQ(files::read("C:\\a.qx6"), "old");
}

TEST_F(ProjectStorage, AFileThatCannotBeWrittenKeepsTheOldOnes) {
    place.bCurrentFormatFile = false;
    ASSERT_TRUE(files::write("C:\\a.qx5", "5"));
    ASSERT_TRUE(files::write("C:\\a.qx6", "6"));
    std::filesystem::permissions(files::toMachine("C:\\a.qx6"), std::filesystem::perms(0444));
    user.expect(kReady, Answer::Yes)
        .expect(kReplace, Answer::Yes)
        .expect(files::shown("C:\\a.qx6") + ": Permission denied");
    EXPECT_FALSE(save());
    EXPECT_FALSE(place.bCurrentFormatFile);
    EXPECT_EQ(files::read("C:\\a.qx5"), "5");
    EXPECT_EQ(files::read("C:\\a.qx6"), "6");
}

TEST_F(ProjectStorage, OpensWhatItSaved) {
    ASSERT_TRUE(save());
    Project opened;
    ASSERT_TRUE(modHardDisk::HardDisk_FileGet(place.file(), place.known, opened));
    EXPECT_FALSE(opened.bProjectChanged);
    EXPECT_TRUE(opened.arrPageIndex[3].Changed) << "the next build writes every page";
    MarkChanged(project, kWholeProject);
    ClearChanged(project);
    EXPECT_TRUE(opened == project);
}

TEST_F(ProjectStorage, ARepairThatDropsTextSaysSoAndKeepsTheFile) {
    Project damaged = smallCourse("S1 P1 P2");
    const auto opensChanged = [&] {
        EXPECT_TRUE(files::write("C:\\a.qx6", writeProject(damaged)));
        Project opened;
        EXPECT_TRUE(modHardDisk::HardDisk_FileGet("C:\\a.qx6", place.known, opened));
        return opened.bProjectChanged;
    };
    damaged.arrMCQ[1].stText = damaged.arrMCQItems[1].stText = "stays";
    damaged.arrMCQ[2].iPageIndex = 9;
    damaged.arrMCQ[2].stText = "{\\rtf1 \\par}";
    EXPECT_TRUE(opensChanged()) << "what went was empty: no word of it";

    damaged.arrMCQ[2].stText = "{\\rtf1 \\par Which exit?}";
    damaged.arrMCQItems[7].stText = "The nearest";
    for (int opening = 0; opening < 2; ++opening) {
        user.expect(
            "a.qx6.before-repair\r\rThe repair has left out:\rThe content of a page: \"Which exit?\"\r"
            "An item of a page: \"The nearest\"");
        EXPECT_TRUE(opensChanged());
    }
    const std::string first = writeProject(damaged);
    damaged.arrMCQItems[8].stText = "Any";
    user.expect("a.qx6.before-repair-2\r");
    EXPECT_TRUE(opensChanged());
    EXPECT_EQ(files::read("C:\\a.qx6.before-repair"), first);

    damaged.arrMCQItems[9].stText = "None";
    ASSERT_TRUE(files::createFolder("C:\\a.qx6.before-repair-3"));
    user.expect("No copy could be kept");
    EXPECT_FALSE(opensChanged());
}

TEST_F(ProjectStorage, TellsWhyAFileDoesNotOpen) {
    Project faulty = madeProject(1, Version::c6);
    faulty.arrINTRO[1].iPageIndex = -3;
    const std::string good = writeProject(project);
    const std::pair<std::string, std::string> cases[] = {
        {"GIF89a", "File not recognised as a valid Brisa File."},
        {good.substr(0, good.size() / 2), "Errors encountered trying to load this file."},
        {writeProject(faulty), "This project appears to be corrupted"}};
    for (const auto& [content, message] : cases) {
        ASSERT_TRUE(files::write("C:\\a.qx6", content));
        user.expect("Warning|" + message);
        Project opened;
        EXPECT_FALSE(modHardDisk::HardDisk_FileGet("C:\\a.qx6", place.known, opened));
        EXPECT_TRUE(opened == Project());
        EXPECT_EQ(files::read("C:\\a.qx6"), content);
    }
    user.expect(files::shown("C:\\gone.qx6"));
    Project opened;
    EXPECT_FALSE(modHardDisk::HardDisk_FileGet("C:\\gone.qx6", place.known, opened));
}
