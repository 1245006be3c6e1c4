#include <gmock/gmock.h>

#include "document/PageIndex.h"
#include "document/Project.h"
#include "output/DesignPictures.h"
#include "output/PageBody.h"
#include "output/PageHead.h"
#include "output/PageSound.h"
#include "output/Titles.h"
#include "platform/Text.h"
#include "tests/support/Node.h"
#include "tests/support/TemporaryPlaces.h"

using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// Every character that ends an attribute, a script string or a tag somewhere.
const std::string kNasty = R"(5" 'a' \n </script> 50% <x)";

const PublishSettings kEditor;
const PublishSettings kPublished{.FullCourse = true, .IsPublish = true};

std::string whole(const Lines& lines) {
    std::string result;
    for (const std::string& line : lines) result += line + "\n";
    return result;
}

}  // namespace

TEST(PageFragments, HeadLinksLeadToTheRootOfTheCourse) {
    using modPage_new::LinkingPage;
    const auto linksOf = [](LinkingPage page, bool sound) {
        Lines lines;
        modPage_new::new_gWriteHTML_HeadStyles(lines, page);
        modPage_new::new_gWriteHTML_HeadScripts(lines, page, sound);
        return lines;
    };
    const Lines inSection = linksOf(LinkingPage::InSection, true);
    EXPECT_EQ(inSection.count(), 12 + 2);
    EXPECT_THAT(inSection, Each(HasSubstr("=\"../../")));
    const Lines launch = linksOf(LinkingPage::SectionLaunch, false);
    EXPECT_EQ(launch.count(), 12 + 4);
    EXPECT_THAT(launch, Each(HasSubstr("=\"../../")));
    const Lines index = linksOf(LinkingPage::CourseIndex, true);
    EXPECT_EQ(index.count(), 12 + 5);
    EXPECT_THAT(index, Each(AllOf(Not(HasSubstr("../")), Not(HasSubstr("@")))));
}

TEST(PageFragments, TheTitleOfAPage) {
    Lines lines;
    modPage::gWriteHTML_WriteOutTitleCode(lines, "Is a < b? </title>");
    EXPECT_THAT(lines, ElementsAre("<!-- Corvane Brisa v6.3.0.06 -->", "", "<title>Is a &lt; b? &lt;/title></title>"));
}

TEST(PageFragments, ClassicTitlesWithTheLogo) {
    ProjectHeader header;
    header.Logo = {.stFile = "logo.gif", .stAlt = "The \"best\""};
    Lines lines;
    modPage::gWriteHTML_DoPageTitles(lines, " If a < b ", header, {100, 60}, 700);
    EXPECT_EQ(
        whole(lines),
        R"(        <div id="mainTitle" class="mainTitle" style="position: absolute; left: 40px; top: 3px; width: 640" ></div>

        <div id="pageTitle" class="pageTitle" style="position: absolute; left: 40px; top: 36px; width: 640" >
              If a &lt; b</div>
        <div id="pageLogo" class="pageTitle" style="position: absolute; left: 551px; top: 0px; width:100px; height:67px"><img class="userImage" src="../../images/user/logo.gif" alt="The &quot;best&quot;" width="100" height="60" ></div>

)");
    header.bResizeLogo = kFalse;
    Lines asItIs;
    modPage::writeLogo(asItIs, header, {100, 60}, 700);
    EXPECT_THAT(*asItIs.begin(), HasSubstr("alt=\"The &quot;best&quot;\" ></div>"));
    header.Logo.stFile = "";
    Lines without;
    modPage::gWriteHTML_DoPageTitles(without, "", header, {}, 700);
    EXPECT_EQ(without.count(), 4);
}

TEST(PageFragments, CurrentTitlesCountThePagesInTheEditorOnly) {
    Lines lines;
    lines.add();  // an empty last line gives way
    modPage_new::new_gWriteHTML_TitleHolders(lines, " Fire ", "<b>Exits</b> ", 3, 7, kEditor);
    EXPECT_EQ(whole(lines), R"(        <div class="titleWrapper">
             <h1 id="titleHolder0" class="titleHolderID">
                Fire (3/7)
             </h1>
             <h2 id="titleHolder1" class="titleHolderID">
                 <b>Exits</b>
             </h2>
        </div>
)");
    Lines published;
    modPage_new::new_gWriteHTML_TitleHolders(published, "Fire", "Exits", 3, 7, kPublished);
    EXPECT_THAT(published, testing::Contains("                Fire"));
}

TEST(PageFragments, AnAlternativeStandsBeforeTheContent) {
    Lines lines;
    modPage_new::new_gWriteHTML_PageDescription(lines, "Choose <one>.");
    EXPECT_EQ(modPage_new::new_gWriteHTML_AltContent(lines, "  "), "");
    EXPECT_EQ(modPage_new::new_gWriteHTML_AltContent(lines, " See <i>below</i> "), "</div>");
    EXPECT_THAT(
        lines,
        ElementsAre("        <div class=\"explain\"><span>Page Description: </span>Choose &lt;one>.</div>",
                    "<div class=\"alt_content\">", " See <i>below</i> ", "</div><div class=\"has_altcontent\">"));
}

TEST(PageFragments, TheSoundOfAPageInTheEditor) {
    Lines lines;
    modPage_new::new_gWriteHTML_SoundLink(lines, "", kEditor);
    modPage::gWriteHTML_WriteOutSoundCode(lines, " ", kTrue);
    modPage::gWriteHTML_WriteOutSoundCode(lines, "a.mp3", kFalse);
    EXPECT_EQ(lines.count(), 0);
    modPage_new::new_gWriteHTML_SoundLink(lines, "a\"b.mp3", kEditor);
    EXPECT_EQ(whole(lines), R"(        <div id="soundLink" class="bodyTextID">
            There is a <a href="../../images/user/a%22b.mp3" target="_blank">link to an audio file</a> attached to this page
            <bgsound loop="1" src="../../images/user/a%22b.mp3" > 
        </div>
)");
}

TEST(PageFragments, TheBackgroundOfTheDesign) {
    const BackgroundFiles backgrounds{.stRepeatFile = "backgroundrepeat.gif"};
    EXPECT_EQ(modPage::gWriteHTML_BodyBackground(backgrounds),
              "background=\"../../images/system/backgroundrepeat.gif\"");
    EXPECT_EQ(modPage::gWriteHTML_BodyBackground({}), "");
}

TEST(PageLookup, FindsTheRecordOfAPage) {
    Project project;
    project.arrPageIndex = {
        {}, {.Kind = SECTION_ENTRY}, {.Kind = PAGE_ENTRY, .TemplateType = MCQ}, {.TemplateType = MCQ}};
    project.arrMCQ = {{.iPageIndex = 7}, {.iPageIndex = 2}};
    const int found[] = {-1, -1, 2, -1};
    for (int entry = 0; entry < 4; ++entry) EXPECT_EQ(findInMain(project, entry), found[entry]);
}

namespace {

class PageScripts : public InPlaces {
  protected:
    // What a page's last script prints, between these other scripts.
    std::string run(const std::string& before, const Lines& page, const std::string& after = "") const {
        const std::string html = whole(page);
        const std::size_t start = html.find('>', html.rfind("<script")) + 1;
        return run(before + html.substr(start, html.rfind("</script>") - start) + after);
    }
    std::string run(const std::string& script) const {
        EXPECT_TRUE(files::write("C:\\page.js", script));
        return runInNode(files::toMachine("C:\\page.js"));
    }
};

}  // namespace

TEST_F(PageScripts, PlayAFileOfAnyName) {
    Lines classic;
    modPage::gWriteHTML_WriteOutSoundCode(classic, kNasty, kTrue);
    const std::string browser = "var navigator = {userAgent: ''}, document = {write: t => process.stdout.write(t)};";
    EXPECT_EQ(run(browser, classic),
              "<EMBED SRC=../../images/user/5%22%20%27a%27%20%5Cn%20%3C/script%3E%2050%25%20%3Cx AUTOSTART=TRUE "
              "HIDDEN=true VOLUME=100 LOOP=FALSE>");

    Lines current;
    modPage_new::new_gWriteHTML_SoundLink(current, kNasty, kPublished);
    const std::string course = "var window = {parent: {KQ_NS: {SND: {new_audio: at => console.log(unescape(at))}}}};";
    EXPECT_EQ(run(course, current), "./images/user/" + kNasty + "\n");
}

TEST_F(PageScripts, NameTheSectionsOfTheCourse) {
    using modJS::gWriteHTML_PAGE_INDEX_GetSection;
    EXPECT_EQ(run("console.log(\"" + gWriteHTML_PAGE_INDEX_GetSection(" " + kNasty + "\\ ", 2) + "\");"),
              kNasty + "\\\n");
    EXPECT_EQ(gWriteHTML_PAGE_INDEX_GetSection("  ", 2), "Section 2");
}

TEST_F(PageScripts, PlayTheEffectOfAPicture) {
    const std::string page = R"(
        var KQ_NS = {STYLER: {getCurrentStyleAccessible: () => false}};
        var Sliderman = {slider: s => console.log(s.container, s.width, s.height, s.effects)};
        var document = {getElementById: id => ({firstChild: {offsetWidth: 320, offsetHeight: 200}})};)";
    Lines lines;
    EXPECT_EQ(modPage::gWriteHTML_WriteOutImageEffects(lines, 0), "");
    EXPECT_EQ(modPage_new::new_gWriteHTML_WriteOutImageEffects_GFunc(lines, 0, "ifx", "slider1"), "");
    EXPECT_EQ(lines.count(), 0);
    const std::string call = modPage::gWriteHTML_WriteOutImageEffects(lines, 10);
    EXPECT_EQ(run(page, lines, call), "slider1 320 200 rain\n");

    Lines function;
    const std::string start = modPage_new::new_gWriteHTML_WriteOutImageEffects_GFunc(function, 5, "ifx_all", "slider1");
    EXPECT_EQ(run(page + whole(function) + start), "slider1 320 200 slow-fade\n");
}
