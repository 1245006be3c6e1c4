#include "publish/current/IndexPage.h"

#include "document/Scoring.h"
#include "output/Escapes.h"
#include "output/PageHead.h"
#include "platform/Text.h"
#include "publish/course/CourseOptions.h"
#include "publish/current/ScriptManifest.h"

namespace {

// @root@ leads to the root of the course. Lines of blanks are written as they stand here.
// Pictures and the loading page are lazy, so that they do not hold up the scripts and the first page;
// runtime/window/preload.js fetches the hidden pictures after that.

constexpr std::string_view kPage = R"html(
@documentType@
<html lang="en" >
    <head>
@head@
    </head>
    <body onLoad="load_events();@start@" onunload="unload_events();" class="bgIdx">
        <a class="accessibility" href="#mainFrame" accesskey="s" title="Skip to content" alt="Skip to content">Skip to content</a>
        <div id="pageWrapperID" class="pageWrapper">
            <div id="header" class="bannerHeader ovBannerHeader" alt="" title="">
                <h1></h1>
            </div>
            <a class="accessibility" href="#accessLinkHolder" accesskey="w" title="Show the Accessibility options for this course" alt="Show the Accessibility options for this course" onclick="toggle_accessibility_view();">Show the Accessibility options for this course</a>
            <a class="accessibility" href="@here@sections/help/accessibility.htm" accesskey="0" title="Show the Accessibility access keys" alt="Show the Accessibility access keys" onclick="KQ_NS.show_popup(this,opu_help);return false;">Show the Accessibility access keys</a>
@themeOptions@
@navigationBar@
            <div id="contentWrapperID" class="contentWrapper ovContentWrapper">
                <iframe title="mainPage" name="mainFrame" id="mainFrame" src="@root@images/system/loader.htm" loading="lazy" width="@frameWidth@px"  height="75%" frameborder="0" allowtransparency="true" >
                    <p>
                        If you can see this text, your browser does not support iframes.
                    </p>
                </iframe>
            </div>
            <div id="footerID" class="accessfooter ovaccessfooter" align="center">
                <img border="0" src="@root@images/system/powered.png" loading="lazy" alt="Powered by Corvane" title="Powered by Corvane">
            </div>
@footer@
        </div>
@scripts@
    </body>
</html>
)html";

constexpr std::string_view kStyles = R"html(
        
        
        
        <style type="text/css">
            html, .bgIdx {
@tile@
                background-attachment: fixed;
            }
            
            .ovAccessLinks {
                  height: 100px;
                  padding: 0 2px;
            }
.ovAccessLinks > span {
    background-image: url("@root@images/system/accessibility_bg_left.gif");
    background-position: left top;
    background-repeat: no-repeat;
    float: left;
    height: 100%;
    width: 3px;
}
            
            .ovAccessLinks .content {
    background-image: url("@root@images/system/accessibility_bg_body.gif");
    background-position: right top;
    float: right;
    height: 100%;
    width: @width@px;
            }
            
)html";

constexpr std::string_view kThemeOptions = R"html(
            <div id="acessLinkHolder" class="accessLinks ovAccessLinks">
                <div class="content">
                    <h2>Theme Options</h2>
                    <div class="opt_toolbox">
                        <a href="#" class="info_options"><img alt="Information" title="Information" src="@root@images/system/info.png" loading="lazy" /></a>
                        <a href="#" class="collapse_options" ><img alt="Hide theme options" title="Hide theme options" src="@root@images/system/cancelbw.png" loading="lazy" /></a>
                    </div>
                    <div>
                        <noscript>
                            You don't have javascript enabled to use these options
                        </noscript>
@themes@
                    </div>
                    <div class="clear_all"></div>
                    <div id="font_sizer" class="setting_option">
                        <a href="#" class="fnt_min"><img alt="Click on the image to decrease the font size" title="Decrease font size" src="@root@images/system/mag_minus.png" loading="lazy" /></a>
                        <a href="#" class="fnt_reset"><img alt="Click on the image to reset the font size" title="Reset font size" src="" /></a>
                        <a href="#" class="fnt_max"><img alt="Click on the image to increase the font size" title="Increase font size" src="@root@images/system/mag_plus.png" loading="lazy" /></a>
                    </div>
                </div>
            </div>
)html";

constexpr std::string_view kTheme = R"html(
                        <div id="accessLink@number@" class="accessLink @class@">
                            <a href="javascript:void(0);" onClick="KQ_NS.STYLER.setActiveStyleSheet('@sheet@',true); return false;" alt="@alt@" title="@title@"@gap@>@caption@</a>
                        </div>
)html";

struct Theme {
    std::string_view styleClass, sheet, caption, alt;
    std::string_view title = alt;
};
constexpr Theme kThemes[]{
    {"default", "default", "Default", "Default theme colours", "Dafault theme colours"},
    {"system", "system", "System Colours", "Use system colours for theme"},
    {"blackyellow", "yellow", "Black/Yellow", "Set the theme to black text on a yellow background"},
    {"whiteblack", "invert", "White/Black", "Set the theme to white text on a black background"},
    {"yellowblack", "blackY", "Yellow/Black", "Set the theme to yellow text on a black background"},
    {"redblue", "redBlue", "Red/Blue", "Set the theme to red text on a blue background"},
    {"orangeblue", "orangePurple", "Orange/Purple", "Set the theme to orange text on a purple background"}};

constexpr std::string_view kNavigationBar = R"html(
            <div id="navBarID" class="navBar ovNavBar">
                <a id="prevLink" class="prevLinkID" href="javascript:cnav.PreviousPage()" title="Previous Page" accesskey="p">Prev</a>
                <a id="nextLink" class="nextLinkID" href="javascript:cnav.NextPage()" title="Next Page" accesskey="n">Next</a>
                <div id="pageDiv" class="pageDiv"></div>
@glossary@
@help@
@exit@
                <a id="menuLink" class="menuLinkID" href="javascript:cnav.NewSection(0)" title="Return to a higher level menu" accesskey="1">Menu</a>
            </div>
)html";
constexpr std::string_view kGlossaryLink = R"html(
                <a id="glossLink" class="helpLinkID" onclick="KQ_NS.show_popup(this,opu_gloss);return false;" accesskey="g" href="@address@" title="@text@" target="_blank">Glossary</a>
)html";
constexpr std::string_view kHelpLink = R"html(
                <a id="helpLink" class="helpLinkID" onclick="KQ_NS.show_popup(this,opu_help);return false;" accesskey="6" href="@address@" title="View Course Help" target="_blank">Help</a>
)html";
constexpr std::string_view kExitLink = R"html(
                <a id="exitLink" class="exitLinkID" href="javascript:cnav.course_close()" title="Exit course">Exit</a>
)html";

constexpr std::string_view kFooter = R"html(
            <div id="stdfooter" class="stdfooter ovstdfooter" align="left">
                <div class="clear_all"></div>
                <div id="stdexitlink" class="stdfooteritem">
@exit@
                </div>
@menu@
@spacer@
@print@
@glossary@
@help@
@settings@
@spacer@
@spacer@
                <div class="stdfooterright">
@steps@
@powered@
                </div>
                <div class="clear_all"></div>
                <div class="hidden" id="preload_footer"></div>
            </div>
)html";
constexpr std::string_view kSpacer = R"html(
                <div class="stdfooterspacer">
                    <!-- empty for now -->
                </div>
)html";
constexpr std::string_view kExitButton = R"html(
                    <!-- Exit -->
                    <a href="JavaScript:cnav.course_close()" ><img class="roll_over" alt="@text@" title="@text@" src="@root@images/system/exit.png" loading="lazy" /></a>
)html";
constexpr std::string_view kMenuButton = R"html(
                <div id="stdmenulink" class="stdfooteritem hidden">
                    <a href="JavaScript:cnav.NewSection(0)" accesskey="1"><img class="trans roll_over" alt="@text@" title="@text@" src="@root@images/system/home.png" loading="lazy"></a>
                </div>
)html";
constexpr std::string_view kPrintButton = R"html(
                <div id="stdprintlink" class="stdfooteritem">
                    <!-- Print -->
                    <a href="JavaScript:window.framePrint('mainFrame1');"><img alt="@text@" class="roll_over" title="@text@" src="@root@images/system/print.png" loading="lazy"></a>
                </div>
)html";
constexpr std::string_view kGlossaryButton = R"html(
                <div id="stdglosslink" class="stdfooteritem">
                    <!-- Glossary -->
                    <a id="glossLink" class="helpLinkID" onclick="KQ_NS.show_popup(this,opu_gloss);return false;" accesskey="g" href="@address@" title="@text@" ><img class="roll_over" alt="@text@" title="@text@" src="@root@images/system/glossary.png" loading="lazy" class="trans"></a>
                </div>
)html";
constexpr std::string_view kHelpButton = R"html(
                <div id="stdhelplink" class="stdfooteritem">
                    <!-- Help -->
                    <a href="@address@" onclick="KQ_NS.show_popup(this,opu_help);return false;" accesskey="6"><img class="roll_over" alt="@text@" title="@text@" src="@root@images/system/help.png" loading="lazy" class="trans"></a>
                </div>
)html";
constexpr std::string_view kSettingsButton = R"html(
                <div id="stdsettings" class="stdfooteritem">
                    <img id="setts_cont" class="roll_over" src="@root@images/system/tools.png" loading="lazy" alt="@text@" title="@text@"/>
                </div>
)html";
constexpr std::string_view kPoweredBy = R"html(
    <div id="stdpwrdby" class="stdfooteritem">
                <img border="0" src="@address@" loading="lazy"  alt="Powered by Corvane" title="Powered by Corvane">
    </div>
)html";

// The buttons that turn pages. A design without a picture of their own for them has a plain one for each direction.
struct StepButton {
    const char* picture;
    const char* plainPicture;
    ButtonText text;
    std::string_view lines;
};
constexpr StepButton kStepButtons[]{{"backs", "back", ALT_GOBACKTOPREVIOUSSECT, R"html(
    <div id="stdprevSlink" class="stdfooteritem hidden">
        <a href="JavaScript:cnav.PreviousPage()"><img border="0" class="@class@" alt="@text@" title="@text@"  src="@address@" loading="lazy"></a>
    </div>
)html"},
                                    {"backp", "back", ALT_GOBACKTOPREVIOUS, R"html(
                    <div id="stdprevlink" class="stdfooteritem hidden">
                        <a href="JavaScript:cnav.PreviousPage()"><img  border="0" class="@class@" title="@text@" alt="@text@" src="@address@" loading="lazy"></a>
                    </div>
                    <div id="stdpagediv" class="stdfooterpage invisible"></div>
)html"},
                                    {"nextp", "next", ALT_GOFORWARDTONEXT, R"html(
                    <div id="stdnextlink" class="stdfooteritem invisible">
                        <a href="JavaScript:cnav.NextPage()"><img border="0"  class="@class@" title="@text@" alt="@text@" src="@address@" loading="lazy"></a>
                    </div>
)html"},
                                    {"nexts", "next", ALT_GOFORWARDTONEXTSECT, R"html(
    <div id="stdnextSlink" class="stdfooteritem hidden">
        <a href="JavaScript:cnav.NextPage()"><img border="0" class="@class@" alt="@text@" title="@text@" src="@address@" loading="lazy"></a>
    </div>
)html"}};

constexpr std::string_view kScripts = R"html(
        <script type="text/javascript">
          var bRollFooter=true, course_font_size = false,
          bShowErrorMsg=@showErrors@,
          iLP=@lms@,
          znThisPage=0,
          znThisSection=0,
          default_font_size='@fontSize@pt',
          _kq_ns_access=@access@,
          _indxORsco=@isIndex@,
          _iscormexit=@exit@,
@recordScore@
@firstQuestion@
@progressMarks@
          menuText = [];
          menuText[1]='On a previous visit to this section you reached page [x] of [y].';
          menuText[2]='Start Again';
          menuText[3]='Resume page [x]';
          menuText[4]='Score [x] from [y]';
          menuText[5]='This module should take [x] minutes.';
          menuText[6]='This section should take [x] minutes.';
          menuText[7]='[x] pages';
          menuText[8]='Section not available until all earlier sections completed.';
          menuText[9]='\n\nSelect Cancel to start again from page 1.';
          menuText[10]='';
@movePage@
        </script>
@links@
        
        <script type="text/javascript">
          var course=[
@manifest@
          ],load_list=@preload@;
          function LoadUpTheLMS() {
@lmsStart@
          }
          function UnLoadTheLMS() {
@lmsEnd@
          }
        </script>
)html";
constexpr std::string_view kMovePage =
    " function movePage(stUrl){if(mainFrame){if(mainFrame.location){mainFrame.location.href =stUrl;}"
    "else{mainFrame.src = stUrl;}}}";

Lines onlyIf(bool wanted, std::string_view text, std::initializer_list<Hole> holes = {}) {
    return wanted ? filledLines(text, holes) : Lines();
}

class IndexPage {
  public:
    IndexPage(int section, const CourseBuild& course, bool accessible)
        : section_(section),
          accessible_(accessible),
          course_(course),
          header_(course.project.recProject),
          settings_(course.settings),
          sizes_(pageSizes(course.backgrounds)),
          kind_(section == 0 ? modPage_new::LinkingPage::CourseIndex : modPage_new::LinkingPage::SectionLaunch),
          root_(section == 0 ? "" : "../../") {}

    Lines page(std::span<const SectionEntry> sections, const ScoringSettings& scoring) const {
        return filledLines(kPage, {{"documentType", kDocumentType},
                                   {"head", head()},
                                   {"start", start()},
                                   {"root", root_},
                                   {"here", section_ == 0 ? "./" : root_},
                                   {"themeOptions", themeOptions()},
                                   {"navigationBar", navigationBar()},
                                   {"frameWidth", sizes_.iFrameWidth},
                                   {"footer", footer()},
                                   {"scripts", scripts(sections, scoring)}});
    }

  private:
    Lines head() const {
        const std::string& tile = course_.backgrounds.stTileFile;
        const std::string& front = header_.stFrontTitle;
        Lines lines;
        modPage_new::new_gWriteHTML_HeadMeta(lines);
        lines.add(R"(        <link rel="shortcut icon" href=")", root_,
                  R"(images/system/brisa5.ico" type="image/x-icon" />)");
        lines.add("<title>", escapes::windowTitle(text::isBlank(front) ? course_.project.arrPageIndex[0].Title : front),
                  "</title>");
        modPage_new::new_gWriteHTML_HeadStyles(lines, kind_);
        lines.add(R"(      <link rel="stylesheet" type="text/css" href=")", root_, R"(js/index_src.css">)");
        modPage_new::preloadScripts(lines, kind_, settings_.IsPublish);
        const Lines ground = onlyIf(!tile.empty(), R"(                background-image: url("@address@");)",
                                    {{"address", root_ + "images/system/" + tile}});
        lines.fill(kStyles, {{"tile", ground}, {"root", root_}, {"width", sizes_.iWrapperWidth - 7}});
        if (!settings_.FullCourse) lines.add("        #header{display:none;} #stdfooter{display:none;}");
        lines.add("        </style>");
        return lines;
    }

    // In the editor the selected page is put into the frame from outside.
    std::string start() const {
        if (!settings_.FullCourse) return {};
        return filled("if(mainFrame.location){mainFrame.location.href='@page@'}else{mainFrame.src='@page@'}",
                      {{"page", section_ == 0 ? "sections/section_0/page_0.htm" : "page_'+(cnav.znThisPage)+'.htm"}});
    }

    Lines themeOptions() const {
        Lines themes;
        int number = 0;
        for (const Theme& theme : kThemes) {
            themes.fill(kTheme, {{"number", number++},
                                 {"class", theme.styleClass},
                                 {"sheet", theme.sheet},
                                 {"alt", theme.alt},
                                 {"title", theme.title},
                                 {"gap", theme.sheet == "system" ? " " : ""},
                                 {"caption", theme.caption}});
        }
        return filledLines(kThemeOptions, {{"root", root_}, {"themes", themes}});
    }

    Lines button(bool shown, std::string_view lines, ButtonText text, const std::string& address = "") const {
        return onlyIf(shown, lines, {{"root", root_}, {"text", textOf(text)}, {"address", address}});
    }
    std::string textOf(ButtonText text) const {
        return modPage::gWriteOutTagText(course_.project.recButtonTexts[text]);
    }
    Lines glossary(std::string_view lines) const {
        const bool own = header_.iGlossaryKind == 2;
        return button(header_.iGlossaryKind > 0, lines, ALT_VIEWCOURSEGLOSSARY,
                      own ? root_ + "glossary.htm" : modPage::gWriteOutTagText(header_.stGlossaryAddress));
    }
    Lines help(std::string_view lines) const {
        return button(!text::isBlank(header_.stHelpFile), lines, ALT_VIEWHELPPAGE,
                      root_ + "included_files/" + escapes::fileAddress(header_.stHelpFile));
    }
    Lines exit(std::string_view lines) const {
        return button(settings_.ExitButtonMode != NO_EXIT, lines, ALT_CLOSETHECOURSE);
    }

    Lines navigationBar() const {
        return filledLines(
            kNavigationBar,
            {{"glossary", glossary(kGlossaryLink)}, {"help", help(kHelpLink)}, {"exit", exit(kExitLink)}});
    }

    // Ends in the folder when the design has no such picture.
    std::string picture(const std::string& name) const { return root_ + "images/system/" + course_.systemFile(name); }
    bool hasPicture(const std::string& name) const { return !course_.systemFile(name).empty(); }

    Lines footer() const {
        Lines steps;
        for (const StepButton& step : kStepButtons) {
            const bool own = hasPicture(step.picture);
            steps.fill(step.lines, {{"class", own ? "roll_over trans" : "trans"},
                                    {"text", textOf(step.text)},
                                    {"address", picture(own ? step.picture : step.plainPicture)}});
        }
        const bool powered = settings_.PoweredBy && settings_.FullCourse && hasPicture("powered");
        return filledLines(kFooter, {{"exit", exit(kExitButton)},
                                     {"menu", button(true, kMenuButton, ALT_RETURNTOTHEMENU)},
                                     {"spacer", filledLines(kSpacer)},
                                     {"print", button(header_.bShowPrint != kFalse, kPrintButton, ALT_PRINTPAGE)},
                                     {"glossary", glossary(kGlossaryButton)},
                                     {"help", help(kHelpButton)},
                                     {"settings", button(accessible_, kSettingsButton, ALT_ACCESSIBILITY)},
                                     {"steps", steps},
                                     {"powered", onlyIf(powered, kPoweredBy, {{"address", picture("powered")}})}});
    }

    std::string preloadList() const {
        std::vector<JSResource> list = modSpeedUp::gJSResource_OfPages(course_.project);
        if (section_ > 0 && header_.iMenuStyle == INTERACTIVE_MENU) {
            modSpeedUp::gJSResource_Add(list, {"images/system/", "menuback2.gif", "img"});
        }
        return modSpeedUp::gJSResource_Compile(list);
    }

    static Lines progressMarks(std::span<const SectionEntry> sections) {
        std::string titles, questions;
        for (const SectionEntry& section : sections) {
            titles += progressMark(section.Title);
            questions += section.questionMarks;
        }
        return filledLines("          progressMarks=['@titles@','@questions@'],",
                           {{"titles", titles}, {"questions", questions}});
    }

    Lines scripts(std::span<const SectionEntry> sections, const ScoringSettings& scoring) const {
        const bool single = settings_.PublishType == PUBLISH_SINGLE_SCO;
        const bool multi = settings_.PublishType == PUBLISH_MULTI_SCO;
        const bool inLms = multi || (single && settings_.FullCourse);
        Lines links;
        modPage_new::new_gWriteHTML_HeadScripts(links, kind_, settings_.IsPublish);
        return filledLines(
            kScripts,
            {{"showErrors", settings_.ShowLMSErrors ? "true" : "false"},
             {"lms", static_cast<int>(settings_.LMSOutput)},
             {"fontSize", header_.CourseFont.iSize},
             {"access", accessible_ ? "true" : "false"},
             {"isIndex", section_ == 0 ? "true" : "false"},
             {"exit", static_cast<int>(settings_.ExitButtonMode)},
             {"recordScore", onlyIf(single || multi, "          iRecordScore=@how@,",
                                    {{"how", static_cast<int>(scoring.RecordScore)}})},
             {"firstQuestion", onlyIf(section_ > 0, "          iFirstQuestion=@number@,",
                                      {{"number", sections.empty() ? 0 : sections.front().firstQuestion}})},
             {"progressMarks", inLms ? progressMarks(sections) : Lines()},
             {"movePage", onlyIf(!settings_.FullCourse, kMovePage)},
             {"links", links},
             {"manifest", modPage_new::new_gWriteHTML_JSCOURSE(sections, header_, settings_, scoring)},
             {"preload", preloadList()},
             {"lmsStart", onlyIf(inLms, multi ? "         SCOInit_Multi();" : "          SCOInit_Single();")},
             {"lmsEnd", onlyIf(inLms, multi ? "          SCOFinish_Multi();" : "          SCOFinish_Single();")}});
    }

    int section_;
    bool accessible_;
    const CourseBuild& course_;
    const ProjectHeader& header_;
    const PublishSettings& settings_;
    PageSizes sizes_;
    modPage_new::LinkingPage kind_;
    std::string root_;
};

}  // namespace

Lines modPage_new::new_gWriteHTML_PAGE_INDEX(int section, std::span<const SectionEntry> sections,
                                             const CourseBuild& course, const BuildOrder& order,
                                             bool bAccessPublishing) {
    return IndexPage(section, course, bAccessPublishing).page(sections, scoringOf(order, section));
}
