// What holds for the page of every template in every design.
#include "document/PageTypes.h"
#include "tests/pagetypes/WrittenPages.h"
#include "tests/support/Node.h"
#include "tests/support/Sources.h"

using testing::HasSubstr;

namespace {

const std::string kAwkward = " it's \"R&D\" in d:\\users, 1 < 2 </script> ]]> caf\xE9";

// Without what escaping adds; backslashes go altogether, since script strings double them.
std::string unescaped(std::string text) {
    for (const auto& [from, to] : {std::pair{"]]]]><![CDATA[>", "]]>"},
                                   {"&quot;", "\""},
                                   {"&#34;", "\""},
                                   {"&#39;", "'"},
                                   {"&lt;", "<"},
                                   {"&gt;", ">"},
                                   {"&#233;", "\xE9"},
                                   {"&eacute;", "\xE9"},
                                   {"&amp;", "&"},
                                   {"&#92;", ""},
                                   {"\\", ""}}) {
        text = text::replaceAll(text, from, to);
    }
    return text;
}

class EveryWriter : public WrittenPages, public testing::WithParamInterface<Design> {
  protected:
    template <class Check>
    void forEachPage(Check check) {
        const CourseBuild course = build(GetParam());
        for (const CoursePage& page : coursePages(course)) {
            SCOPED_TRACE(page.title());
            if (hasWriter(project.arrPageIndex[page.entry].TemplateType, GetParam())) check(page);
        }
    }
    std::vector<std::string> allPages() {
        std::vector<std::string> pages;
        forEachPage([&](const CoursePage& page) { pages.push_back(textOf(pageFiles(page).page)); });
        return pages;
    }
};

std::string nameOf(const testing::TestParamInfo<Design>& design) {
    return std::array{"Current", "Accessible", "Classic"}[design.index];
}

}  // namespace

TEST_P(EveryWriter, ClosesItsElementsAndShowsWhatWasTyped) {
    sample = SampleCourse(kAwkward);
    forEachPage([&](const CoursePage& page) {
        const PageFiles written = pageFiles(page);
        std::string all = textOf(written.page);
        EXPECT_EQ(unbalanced(all), "");

        for (const auto& list : written.lists) all += textOf(list.lines);
        std::vector<std::string> typed = sample.typed[page.entry];
        // An accessible page tells the solution in place of the feedback.
        if (GetParam() == Design::Accessible && !typed.empty()) typed.resize(1);
        all = unescaped(all);
        for (const std::string& text : typed) {
            EXPECT_NE(all.find(unescaped(text + kAwkward)), std::string::npos) << text;
        }
    });
}

TEST_P(EveryWriter, WritesScriptsThatParseAndListsThatAreWellFormed) {
    sample = SampleCourse(kAwkward + "\r\nand a second line <!--");
    forEachPage([&](const CoursePage& page) {
        const std::string folder = Lines::line("C:\\Pages\\", page.entry, "\\");
        files::createFolders(folder).orThrow();
        const PageFiles made = pageFiles(page);
        modJS::DoFiles_FileWrite(made.page, folder + page.fileName(".htm")).orThrow();
        for (const auto& [name, lines] : made.lists) {
            modJS::DoFiles_FileWrite(lines, folder + name).orThrow();
            modJS::DoFiles_FileWrite(modJS::listScript(lines, name), folder + name + ".js").orThrow();
            EXPECT_EQ(std::system(("xmllint --noout --nowarning " + files::toMachine(folder + name)).c_str()), 0);
        }
    });
    runInNode(inSources("tests/pagetypes/ScriptsParse.js"), files::toMachine("C:\\Pages"));
}

TEST_P(EveryWriter, WritesAPageThatWasJustAdded) {
    project = Project{.arrPageIndex = {{}, {.Kind = SECTION_ENTRY}}};
    for (const PageType& type : pageTypes()) {
        type.add(project, project.arrPageIndex.append({.Kind = PAGE_ENTRY, .TemplateType = type.code}));
    }
    forEachPage([&](const CoursePage& page) { EXPECT_EQ(unbalanced(textOf(pageFiles(page).page)), ""); });
}

TEST_P(EveryWriter, TakesAChoiceThatDoesNotExistForTheFirst) {
    const auto pagesWith = [&](Integer row) {
        project.arrDRAGDROP[1].iPageStyle = project.arrCLICKGRAPH[1].iPageStyle = project.arrTIMELINE[1].iOption = row;
        project.arrQUIZRESULTS[1].iOrientation = project.arrJUKEBOX[1].iOrientation = row;
        project.arrMCQ[1].Image.iEffect = project.arrTEXTGRAPH[1].recImage.iEffect = row;
        project.arrQUIZRESULTS[1].recImageFull.iEffect = project.arrFILLGAP[1].iLockMode = row;
        return allPages();
    };
    const std::vector<std::string> first = pagesWith(0);
    EXPECT_EQ(pagesWith(11), first);
    EXPECT_EQ(pagesWith(-1), first);
}

TEST_P(EveryWriter, LetsNoTextOfBlankLinesTakeThePlaceOfAnother) {
    project.recProject.bAccess = kTrue;
    const std::vector<std::string> without = allPages();
    project.arrINTRO[1].stAltContent = project.arrMCQ[1].stAltContent = project.arrMOVIE[1].stAltContent =
        project.arrYOUTUBE[1].stTextLeft = asRichText(" \r\n");
    EXPECT_EQ(allPages(), without);
}

TEST_P(EveryWriter, ShowsNothingOfAnotherPageOfItsTemplate) {
    // Sections, pages and questions get other numbers in the longer course.
    const auto withoutNumbers = [&] {
        std::vector<std::string> pages;
        forEachPage([&](const CoursePage& page) {
            const PageFiles written = pageFiles(page);
            std::string all = textOf(written.page);
            for (const auto& list : written.lists) all += textOf(list.lines);
            std::erase_if(all, [](char c) { return c >= '0' && c <= '9'; });
            pages.push_back(all);
        });
        return pages;
    };
    const Project first = project;
    Project second = SampleCourse(" again").project;
    second.recButtonTexts = first.recButtonTexts;
    second.recProject = first.recProject;
    second.arrPageIndex[0] = first.arrPageIndex[0];
    second.arrJUKEBOXPictures[1].stImageFile = "workshop.png";

    std::vector<std::string> alone = withoutNumbers();
    project = second;
    std::ranges::copy(withoutNumbers(), std::back_inserter(alone));

    project = first;
    for (int from = 1; from <= second.arrPageIndex.upperBound(); ++from) {
        const int to = project.arrPageIndex.append(second.arrPageIndex[from]);
        for (const PageType& type : pageTypes()) {
            if (type.code == second.arrPageIndex[from].TemplateType) {
                ASSERT_TRUE(type.copy(second, from, project, to));
            }
        }
    }
    const std::vector<std::string> together = withoutNumbers();
    ASSERT_EQ(together.size(), alone.size());
    for (std::size_t i = 0; i < alone.size(); ++i) EXPECT_EQ(together[i], alone[i]);
}

INSTANTIATE_TEST_SUITE_P(Designs, EveryWriter, testing::Values(Design::Current, Design::Accessible, Design::Classic),
                         nameOf);

// So the tests of published pages leave none out, here and in the browsers.
TEST_F(WrittenPages, TheSampleCourseHasAPageOfEveryTemplate) {
    for (const PageType& type : pageTypes()) {
        EXPECT_NE(std::ranges::count(project.arrPageIndex, type.code, &PageEntry::TemplateType), 0) << type.code;
    }
}

TEST_F(WrittenPages, QuestionsAreNumberedThroughTheCourseWithoutThoseThatDoNotCount) {
    project.arrSELECTLIST[1].bCountsToScore = kFalse;
    const CourseBuild course = build(Design::Current);
    std::vector<int> numbers;
    for (const CoursePage& page : coursePages(course)) {
        if (page.section == 3) numbers.push_back(page.question);
    }
    EXPECT_THAT(numbers, testing::ElementsAre(1, 0, 2, 3, 4, 0));
}

TEST_F(WrittenPages, AnAccessibleHeadingKeepsTheColonOfItsSection) {
    EXPECT_THAT(pageOf(TEXT, Design::Accessible), HasSubstr(">Unit 1: Basics Page (2/7):<"));
}

TEST_F(WrittenPages, AnAlternativeShowsOnCurrentPagesOnlyWithTheProjectsSwitch) {
    project.arrTEXT[1].stAltContent = asRichText("In other words");
    EXPECT_THAT(pageOf(TEXT), testing::Not(HasSubstr("In other words")));
    project.recProject.bAccess = kTrue;
    EXPECT_THAT(pageOf(TEXT), testing::AllOf(HasSubstr("In other words"), testing::Not(HasSubstr("\\rtf"))));
    EXPECT_EQ(unbalanced(pageOf(TEXT)), "");
    EXPECT_THAT(pageOf(TEXT, Design::Accessible),
                testing::AllOf(HasSubstr("In other words"), testing::Not(HasSubstr("Item 1"))));
}

TEST_F(WrittenPages, FilesAreNamedAsTheDiskSpellsThem) {
    files::write(source.ImagesUser + "Take #1.mp3", "").orThrow();
    project.arrINTRO[1].stAudio = "take #1.MP3";
    EXPECT_THAT(pageOf(INTRO), HasSubstr("images/user/Take %231.mp3\""));
}
