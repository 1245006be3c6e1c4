#include "document/ProjectFile.h"

#include <gtest/gtest.h>

#include "catalogue/Colours.h"
#include "tests/support/MadeProject.h"

using namespace std::string_literals;

namespace {

constexpr std::pair<int, Version> kFormats[] = {{kFormat52, Version::a5},
                                                {kFormat53, Version::b5},
                                                {kFormat54, Version::d5},
                                                {kFormat60, Version::c6},
                                                {kFormat64, Version::d6}};

Project readBack(const Project& project, int code = kFormat64) {
    return readProject(writeProject(project, code), {});
}

// A record from a file of another version.
template <class Record>
Record older(const Record& record, Version version) {
    FieldWriter written;
    written.setVersion(version);
    fields(written, record);
    const std::string bytes = std::move(written).bytes();
    FieldReader file(bytes);
    file.setVersion(version);
    Record read;
    fields(file, read);
    return read;
}

Project singlePage(const std::string& text) {
    Project project;
    project.arrPageIndex = {{.Title = "Course"}, {.Title = "Page", .Kind = PAGE_ENTRY, .TemplateType = TEXT}};
    project.arrTEXT = {{.iPageIndex = 1, .stText1 = text}};
    return project;
}

}  // namespace

TEST(ProjectFile, ReadsBackWhatAVersionCanHold) {
    for (const auto& [code, version] : kFormats) {
        for (unsigned seed = 1; seed <= 3; ++seed) {
            const Project project = madeProject(seed, version);
            const std::string bytes = writeProject(project, code);
            const Project read = readProject(bytes, {});
            EXPECT_TRUE(read == project) << code;
            EXPECT_TRUE(writeProject(read, code) == bytes) << code;
        }
    }
}

TEST(ProjectFile, TextsComeBackTrimmedAndWithEveryCharacter) {
    std::string text;
    while (text.size() < 32767) text += static_cast<char>(' ' + text.size() % (256 - ' '));
    text.front() = text.back() = '\xFF';
    EXPECT_EQ(readBack(singlePage("  " + text + " ")).arrTEXT[1].stText1, text);
    EXPECT_EQ(readBack(singlePage("   ")).arrTEXT[1].stText1, "");
    try {
        writeProject(singlePage(text + "x"), kFormat60);
        FAIL();
    } catch (const TextTooLong& error) {
        EXPECT_EQ(error.pageIndex(), 1);
        EXPECT_EQ(error.text(), text + "x");
    }
}

TEST(ProjectFile, CountsReachTheirLimit) {
    Project project = singlePage("");
    while (project.arrGlossary.count() < 32767) project.arrGlossary.append();
    while (project.arrMCQItems.count() < 32767) project.arrMCQItems.append();
    while (project.arrPageIndex.upperBound() < 32767) project.arrPageIndex.append();
    EXPECT_TRUE(readBack(project) == project);
    project.arrGlossary.append();
    EXPECT_THROW(writeProject(project, kFormat64), RuntimeError);
}

TEST(ProjectFile, AColumnThatStandsAloneKeepsItsName) {
    Project project = singlePage("");
    project.arrDRAGDROP = {{.iPageIndex = 1, .arrColumns = {{.iColumnNo = 1, .stName = "Only one"}}}};
    const Records<DRAGDROPColumnRecord, 0> nameOnly{{.stName = "Only one"}};
    EXPECT_EQ(readBack(project).arrDRAGDROP[1].arrColumns, nameOnly);
}

TEST(ProjectFile, OlderFilesGiveTheirDefaults) {
    const ProjectHeader header = older(ProjectHeader{.lngColour1 = 5, .iMenuStyle = 1}, Version::v5);
    const ProjectHeader expected{.stGlossaryAddress = "http://", .iSpare2 = -1, .iMenuStyle = 2, .bButtonRollover = -1};
    EXPECT_TRUE(header == expected);
    EXPECT_EQ(header.stFrontInstruction, "Select one of the sections from the menu on the right to continue.");

    EXPECT_EQ(older(OPEN_INRecord{.bShowPrint = kFalse}, Version::z5).bShowPrint, kTrue);
    const OPENFEEDRecord feedback = older(OPENFEEDRecord{.iBackground1 = 0, .lngColour2 = 0}, Version::a5);
    EXPECT_EQ(feedback.iBackground1, 1);
    EXPECT_EQ(feedback.lngColour2, 0xF7A8F4);

    EXPECT_EQ(older(MCQRecord{.bLockForward = kTrue}, Version::a6).iLockMode, 2);
    EXPECT_EQ(older(FILLGAPRecord{.bLockPage = kTrue}, Version::a6).iLockMode, 2);
    EXPECT_EQ(older(SINGLECOLRecord{.iLockMode = 3}, Version::a6).iLockMode, 0);
    const DRAGDROPRecord columns = older(DRAGDROPRecord{}, Version::e5);
    EXPECT_EQ(columns.arrColumns, (Records<DRAGDROPColumnRecord, 0>{{.stName = "Column 1"}, {.stName = "Column 2"}}));
}

TEST(ProjectFile, MissingTextsComeFromTheProgram) {
    ButtonTexts defaults;
    defaults.fill("the user's own");
    const Project project = madeProject(1);
    EXPECT_EQ(readProject(writeProject(project, kFormat53), defaults).recButtonTexts, defaults);
    const ButtonTexts texts = readProject(writeProject(project, kFormat54), defaults).recButtonTexts;
    EXPECT_EQ(texts[ALT_CONFIRM], project.recButtonTexts[ALT_CONFIRM]);
    EXPECT_EQ(texts[TEMP_JUKEBOX], modAccessFiles::builtInText(TEMP_JUKEBOX));
}

TEST(ProjectFile, QuizResultsPagesAlwaysHaveARecord) {
    Project project = singlePage("");
    project.arrPageIndex[1].TemplateType = QUIZRESULTS;
    EXPECT_EQ(readBack(project).arrQUIZRESULTS[1].iPageIndex, 1);
}

TEST(ProjectFile, AnOrdinarySaveUsesTheNewestFormatOnlyWhenItMust) {
    const std::vector<std::pair<bool, std::function<void(Project&)>>> cases{
        {false, [](Project&) {}},
        {false, [](Project& project) { project.recProject.stReviewNotes = "  "; }},
        {true, [](Project& project) { project.recProject.stReviewNotes = "Check this"; }},
        {true, [](Project& project) { project.arrMCQ[1].Image.iEffect = 1; }},
        {true, [](Project& project) { project.arrSELECTLIST[1].Image.iEffect = 1; }},
        {true, [](Project& project) { project.arrQUIZRESULTS[1].recImageZero.iEffect = 1; }},
        {true, [](Project& project) { project.arrMCQ[1].iReserved = 1; }},
        {true, [](Project& project) { project.arrINTRO[1].stReserved = "notes"; }}};
    for (const auto& [newest, change] : cases) {
        Project project = madeProject(1, Version::c6);
        change(project);
        EXPECT_TRUE(writeProject(project) == writeProject(project, newest ? kFormat64 : kFormat60));
    }
}

TEST(ProjectFile, AnOrdinarySaveKeepsThePagesOfEveryTemplate) {
    for (const PageType& type : pageTypes()) {
        Project project;
        project.arrPageIndex = {{.Title = "Course"}, {.Kind = PAGE_ENTRY, .TemplateType = type.code}};
        type.add(project, 1);
        EXPECT_TRUE(readProject(writeProject(project), {}) == project) << "template " << type.code;
    }
}

TEST(ProjectFile, AnOrdinarySaveKeepsEveryField) {
    const Project filled = madeProject(1, kNewerThanAll);
    EXPECT_TRUE(readProject(writeProject(filled), {}) == filled)
        << "A field is missing in the file: no save writes its Version.";
}

TEST(ProjectFile, RefusesDamagedFiles) {
    const std::string whole = writeProject(madeProject(1, Version::d6, {.pages = 20, .textLength = 2}), kFormat64);
    EXPECT_NO_THROW(readProject(whole + "what an earlier, longer save left behind", {}));
    for (std::size_t length = 0; length < whole.size(); ++length) {
        EXPECT_THROW(readProject(whole.substr(0, length), {}), std::runtime_error) << length;
    }
    EXPECT_THROW(readProject("GIF89a", {}), UnknownFile);

    std::string otherEnd = whole;
    otherEnd.back() = 'X';
    EXPECT_THROW(readProject(otherEnd, {}), DamagedFile);

    std::string text = "old";
    FieldReader("\xFF\xFF")(text);
    EXPECT_EQ(text, "") << "a length below 0 is no damage";

    // Counts below 0 and far beyond the end of the file. Each stands some bytes before the first text behind it.
    Project project;
    project.arrPageIndex.append({.Title = "first entry"});
    project.arrGlossary.append({.stTerm = "first term"});
    project.arrDRAGDROP = {{.arrColumns = {{.stName = "first column"}, {}}}};
    for (const auto& [next, distance] : {std::pair("first entry", 4), {"first term", 4}, {"first column", 18}}) {
        const std::string good = writeProject(project, kFormat60);
        EXPECT_NO_THROW(readProject(good, {}));
        for (const std::string& count : {"\xFF\xFF"s, "\x00\x80"s, "\xFF\x7F"s}) {
            std::string damaged = good;
            damaged.replace(good.find(next) - distance, 2, count);
            EXPECT_THROW(readProject(damaged, {}), DamagedFile) << next;
        }
    }
}
