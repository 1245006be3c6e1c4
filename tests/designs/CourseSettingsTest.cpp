#include "designs/CourseSettings.h"

#include <set>

#include "common/ProgramSettings.h"
#include "designs/Backgrounds.h"
#include "designs/Packages.h"
#include "document/PageIndex.h"
#include "document/ProjectFile.h"
#include "publish/course/CourseOptions.h"
#include "tests/publish/Rebuild.h"

namespace {

using Names = std::set<std::string>;
using Change = std::function<void(Project&)>;

template <class Value>
Change designChoice(Value DesignChoices::*choice, Value value) {
    return [=](Project& project) {
        DesignChoices choices = designChoicesOf(project.recProject);
        choices.*choice = value;
        storeDesign(project, choices, {});
    };
}

Change colour(int which) {
    return [=](Project& project) {
        ColoursAndTexts chosen = coloursAndTextsOf(project);
        chosen.colours[which] = 0x123456;
        storeColoursAndTexts(project, chosen);
    };
}

Change buttonText(ButtonText which) {
    return [=](Project& project) {
        ColoursAndTexts chosen = coloursAndTextsOf(project);
        chosen.texts[which] = "Other words";
        storeColoursAndTexts(project, chosen);
    };
}

template <class Value>
Change glossary(Value Glossary::*part, Value value) {
    return [=](Project& project) {
        Glossary chosen = glossaryOf(project);
        chosen.*part = value;
        storeGlossary(project, chosen);
    };
}

class CourseSettings : public Rebuild {
  protected:
    // What the build after a change touches: a file of the root by its name, any other by that of its folder.
    Names rewrittenAfter(const Change& change) {
        build();
        ClearChanged(project);
        change(project);
        Names names;
        for (const std::string& path : touchedByBuild()) {
            names.insert(path.starts_with("sections/section_") && path[17] != '0' ? "pages"
                                                                                  : path.substr(0, path.rfind('/')));
        }
        expectSameAsNew();
        return names;
    }

    const ProjectFolders& folders = order.source;
};

}  // namespace

TEST_F(CourseSettings, SurviveSavingAndRewriteWhatDependsOnThemOnly) {
    header.bAudio = header.bAccess = kFalse;
    for (const char* name : {"guide.pdf", "spare.pdf"}) ASSERT_TRUE(files::write(folders.IncludedFiles + name, name));
    for (const char* name : {"door.png", "spare.png"}) {
        ASSERT_TRUE(
            files::copyFile(folders.ImagesSystem + "exit.png", folders.ImagesUser + name, files::Existing::Keep));
    }
    const std::string home = "sections/section_0", colours = "standard-colours.css";
    const struct {
        const char* setting;
        Change change;
        Names rewritten;
    } rows[] = {
        {"bookmarking", designChoice(&DesignChoices::iBookmarking, 2), {"index.htm"}},
        {"section navigation", designChoice(&DesignChoices::bSectionMove, false), {"index.htm"}},
        {"audio", designChoice(&DesignChoices::bAudio, true), {"pages"}},
        // A course of this design has no alternative texts.
        {"accessible publishing", designChoice(&DesignChoices::bAccess, true), {}},
        {"help file", [](Project& p) { storeHelpFile(p, "guide.pdf"); }, {"included_files", "index.htm", "lower.htm"}},
        {"no help file", [](Project& p) { storeHelpFile(p, ""); }, {"included_files", "index.htm", "lower.htm"}},
        {"logo", [](Project& p) { storeLogo(p, "door.png", "A door", false); }, {"images/user", home}},
        {"all files", designChoice(&DesignChoices::bIncludeAllFiles, true), {"included_files"}},
        {"all images", designChoice(&DesignChoices::bIncludeAllImages, true), {"images/user"}},
        {"font",
         [](Project& p) {
             storeCourseFont(p, {"Georgia", 14});
         },
         {"index.htm", "module.css", "sizes.css"}},
        {"project title colour", colour(0), {"module.css", colours}},
        {"page title colour", colour(1), {"module.css", colours}},
        {"body text colour", colour(2), {"module.css", colours}},
        {"footer colour", colour(3), {"sizes.css", colours}},
        {"exit button", buttonText(ALT_CLOSETHECOURSE), {"index.htm"}},
        {"glossary heading", buttonText(ALT_GLOSSARY), {"glossary.htm"}},
        {"page description", buttonText(TEMP_TEXT_ONLY), {"pages"}},
        {"words", glossary(&Glossary::words, {{"R&D", "Research"}}), {"glossary.xml", "glossary.xml.js"}},
        {"external glossary", glossary<int>(&Glossary::kind, Glossary::External), {"index.htm", "lower.htm"}},
        {"its address", glossary<std::string>(&Glossary::address, "words.htm"), {"index.htm", "lower.htm"}},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.setting);
        EXPECT_EQ(rewrittenAfter(row.change), row.rewritten);
        EXPECT_TRUE(project.bProjectChanged);

        Project opened = readProject(writeProject(project), {});
        const Project before = opened;
        row.change(opened);
        EXPECT_TRUE(opened == before) << "the file holds it, and choosing it again marks nothing";
    }
}

TEST_F(CourseSettings, ThatNoPageShowsLeaveThePagesUnread) {
    header.iDesign = 0;
    build();
    project.arrTEXT[1].stText1 = asRichText("Would show if the page were made again");
    for (const Change& change :
         {designChoice(&DesignChoices::iBookmarking, 2), designChoice(&DesignChoices::bSectionMove, false),
          glossary<int>(&Glossary::kind, Glossary::External), glossary<std::string>(&Glossary::address, "words.htm")}) {
        change(project);
        EXPECT_THAT(touchedByBuild(), testing::Each(testing::Not(testing::StartsWith("sections/"))));
    }
}

TEST_F(CourseSettings, OfPicturesAndMenuReachTheCourse) {
    const std::string& system = folders.ImagesSystem;
    const auto otherButtons = [&](Project&) {
        EXPECT_TRUE(swapPackage(PackageKind::Buttons, system, program().gstAppPath + "design6\\pink"));
        storeDesign(project, designChoicesOf(header), {.bButtonSwitch = true});
    };
    EXPECT_EQ(rewrittenAfter(otherButtons), Names{"images/system"});
    const auto narrowerTop = [&](Project&) {
        EXPECT_TRUE(setBackground(system, "backgroundtop", system + "small_video.jpg"));
        storeDesign(project, designChoicesOf(header), {.bBackChanges = true});
    };
    EXPECT_THAT(rewrittenAfter(narrowerTop),
                testing::IsSupersetOf({"images/system", "upper.htm", "sizes.css", "pages"}));

    header.iMenuStyle = FLASH_MENU;
    ASSERT_TRUE(files::createFolder("C:\\Other"));
    ASSERT_TRUE(files::write("C:\\Other\\menu.js", "function updateMenuInfo() {}"));
    const auto otherMenu = [&](Project&) {
        EXPECT_TRUE(swapPackage(PackageKind::Menu, folders.Images + "menu", "C:\\Other"));
    };
    EXPECT_EQ(rewrittenAfter(otherMenu), Names{"images/menu"});
}

TEST_F(CourseSettings, OfTheGlossaryKeepBracketsAndLinesAsTyped) {
    storeGlossary(project, {Glossary::Own, "", {{"<Enter>", "if a<b\r\nthen <i>go</i>"}}});
    build();
    // The page reads this script, and shows the texts of its XML as HTML.
    EXPECT_THAT(read("glossary.xml.js"), testing::AllOf(testing::HasSubstr("&amp;lt;Enter&gt;"),
                                                        testing::HasSubstr(R"(if a&amp;lt;b\nthen &lt;i&gt;go)")));
}

TEST_F(CourseSettings, KeepEditedButtonTextsUntilOtherButtonsAreChosen) {
    project.recButtonTexts[ALT_GOBACKTOPREVIOUSSECT] = project.recButtonTexts[TEMP_MOVIE] = "Ours";
    DesignChoices choices = designChoicesOf(project.recProject);
    choices.iBookmarking = 0;
    storeDesign(project, choices, {.bBackChanges = true});
    EXPECT_EQ(project.recButtonTexts[ALT_GOBACKTOPREVIOUSSECT], "Ours");
    storeDesign(project, choices, {.bButtonSwitch = true});
    EXPECT_EQ(project.recButtonTexts[ALT_GOBACKTOPREVIOUSSECT], "Go back to the previous section");
    EXPECT_EQ(project.recButtonTexts[TEMP_MOVIE], "Ours");
}
