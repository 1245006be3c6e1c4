#include "publish/accessible/IndexPage.h"

#include "catalogue/CourseScripts.h"
#include "output/Escapes.h"
#include "output/PageHead.h"
#include "pagetypes/Frames.h"
#include "platform/Text.h"
#include "publish/course/Controller.h"

namespace {

constexpr std::string_view kPage = R"html(
@documentType@
<html lang="en">
<head>
<meta http-equiv="Content-Style-Type" content="text/css">
<meta http-equiv="content-script-type" content="text/javascript">
<title>Brisa demo September 2008.</title>
@sheets@
<script type="text/javascript" src="js/@styleSwitch@"></script>
<script src="js/@scorm@" type="text/javascript" language="JavaScript"></script>
<script type="text/javascript" language="JavaScript">

/*******************************************************************************
  The function below resizes the frame, where the browser has not done so.
*******************************************************************************/

function resizeIframe() {
  var frame=document.getElementById("mainFrame");
  var height=window.innerHeight || document.body.offsetHeight;
  if (frame && frame.offsetHeight < 200 && height > 0) frame.style.height=(height * 0.7) + "px";
}

// Manage page navigation
var znThisPage=0;
var znThisSection=0;
var currentStyle="default";
currentStyle=getActiveStyleSheet() || currentStyle; // that of the last visit

@variables@

@functions@
</script>

<meta http-equiv="Content-Type" content="text/html; charset=iso-8859-1">
</head>

<body onLoad="loadWholeMenu();loadLowerPage();resizeIframe();" onUnload="@finish@">
    <div id="pageWrapperID" class="pageWrapperID">
    <div id="breadCrumbHolder0" class="breadCrumbHolderID">
        <noscript>
        You don't have javascript enabled to use these[
        </noscript>
@schemes@
        <noscript>]</noscript>
    </div>
    <div id="navBarID" class="navBarID">
        <a id="prevLink" class="prevLinkID" href="javascript:PreviousPage()" title="Previous Page">Prev</a>
        <a id="nextLink" class="nextLinkID" href="javascript:NextPage()" title="Next Page">Next</a>
        <div id="pageDiv" class="pageDiv"></div>
        <a id="exitLink" class="exitLinkID" href="javascript:course_close()" title="Exit course">Exit</a>
        <a id="menuLink" class="menuLinkID" href="javascript:NewSection(0)" title="Return to a higher level menu">Menu</a>
        <!--<a id="filingLinkID" href="javascript:openFilingCabinet()" title="Open Filing Cabinet">Filing Cabinet</a>-->
    </div><br>
    <div id="breadCrumbHolderID" class="breadCrumbHolderID"></div>
    <div id="contentWrapperID" class="contentWrapperID">
            <iframe title="mainPage" name="mainFrame" id="mainFrame" src="sections/section_0/page_0.htm" width="99%"  height="70%" frameborder="0">
                <p>If you can see this text, your browser does not support iframes.</p>
            </iframe>
    </div>
    <div id="footerID" class="footerID" align="center">
@links@
     <img border="0" src="images/system/powered.png" alt="Powered by Corvane">
   </div>
   </div>

</body>
</html>
)html";

// A page may be there before this one has finished loading, and so ask for the links before they were looked up.
constexpr std::string_view kOwnFunctions = R"js(
function setActiveStyle(stStyle) {
  if (stStyle != "") {
    currentStyle=stStyle;
    var page = document.getElementById("mainFrame").contentWindow;
    if (page.setStyle) page.setStyle(stStyle);
    setActiveStyleSheet(stStyle);
  }
}

function SetThisPage(nS,nP) {
  document.getElementById("mainFrame").contentWindow.setStyle(currentStyle);
@arrival@
  hideMenu=0;
}

function loadWholeMenu() {
  menuLinks[1]=document.getElementById("prevLink");
  menuLinks[2]=document.getElementById("nextLink");
  menuLinks[3]=document.getElementById("pageDiv");
  menuLinks[5]=document.getElementById("menuLink");
  menuLinks[6]=document.getElementById("exitLink");
}

function showLink(slot, isShown) {
  menuLinks[slot].style.visibility=(isShown ? "visible" : "hidden");
}

function loadLowerPage() {
  if (!menuLinks[1]) loadWholeMenu();
  var isHome=(znThisPage == 0);
  showLink(1, znThisPage > 1);
  showLink(2, !isHome && znThisPage != znPagesTot[znThisSection]);
  showLink(5, !isHome);
  if (isHome) {
@exit@
    menuLinks[3].innerHTML="";
  } else {
    menuLinks[3].innerHTML="<font face='Arial' size='2' color=''>Page " + znThisPage + " of " + znPagesTot[znThisSection] + "</font>";
  }
}

)js";
constexpr std::string_view kShowExit = "    showLink(6, true);";
constexpr std::string_view kRemoveExit = R"js(
    if (menuLinks[6]) menuLinks[6].remove();
    menuLinks[6]=null;)js";

Lines schemeChoices() {
    struct Choice {
        std::string_view text, background, title, label;
    };
    constexpr Choice kChoices[]{
        {"#000000", "#FFFFFF;", "default", "System Colours"}, {"#000000", "#FFFF99", "yellow", "Black/Yellow"},
        {"#FFFFFF", "#000000", "invert", "White/Black"},      {"#FFFF99", "#000000", "blackY", "Yellow/Black"},
        {"#FF0000", "#0000FF", "redBlue", "Red/Blue"},        {"#FFBF55", "#990099", "orangePurple", "Orange/Purple"}};
    constexpr std::string_view kChoice =
        R"html(        <div id="breadCrumbID@n@" class="breadCrumbID" style="color:@text@; background:@background@"><a href="javascript:return false;" onClick="setActiveStyle('@title@'); return false;"><font color="@text@">@label@</font></a></div>)html";
    Lines lines;
    for (const auto& [text, background, title, label] : kChoices) {
        lines.fill(kChoice, {{"n", lines.count() == 0 ? "" : Lines::line(lines.count())},
                             {"text", text},
                             {"background", background},
                             {"title", title},
                             {"label", label}});
    }
    return lines;
}

Lines helpAndGlossary(const Project& project) {
    const ProjectHeader& header = project.recProject;
    Lines lines;
    const auto add = [&](const std::string& address, ButtonText title, std::string_view word) {
        lines.add(R"(     <a id="helpLinkID" href=")", address, R"(" title=")",
                  modPage::gWriteOutTagText(project.recButtonTexts[title]), R"(" target="_blank">)", word, "</a>");
    };
    if (!text::isBlank(header.stHelpFile)) {
        add("./included_files/" + escapes::fileAddress(header.stHelpFile), ALT_VIEWHELPPAGE, "Help");
    }
    if (header.iGlossaryKind == 1) {
        add(modPage::gWriteOutTagText(header.stGlossaryAddress), ALT_VIEWEXTERNALGLOSSARY, "Glossary");
    }
    if (header.iGlossaryKind == 2) add("glossaryAccess.htm", ALT_VIEWCOURSEGLOSSARY, "Glossary");
    return lines;
}

Lines variables(const std::vector<SectionEntry>& sections, const PublishSettings& settings) {
    const int count = static_cast<int>(sections.size());
    Lines lines = controller::sectionVariables(sections);
    lines.addAll(controller::timeVariables(count));
    lines.addAll(controller::quizVariables(DO_NOT_RECORD, 0));
    lines.addAll(controller::openVariables(count, settings.SectionAccess));
    lines.addAll(controller::array("menuLinks", 6, R"("")"));
    lines.add(R"(menuLinks[0]="";)");
    return lines;
}

Lines functions(const PublishSettings& settings) {
    const bool hasExit = !settings.IsPublish || settings.ExitButtonMode == EXIT_ON_MENU;
    Lines lines = controller::moves("mainFrame", settings);
    lines.addAll(controller::leaveThisPage());
    lines.fill(kOwnFunctions, {{"arrival", controller::arrival(true, settings.IsPublish)},
                               {"exit", filledLines(hasExit ? kShowExit : kRemoveExit)}});
    lines.addAll(controller::buttonLocks());
    lines.addAll(controller::loadMenuPage());
    lines.addAll(controller::courseClose());
    modPage::gWriteHTML_DoPagePrintRoutine(lines);
    if (settings.IsPublish) {
        lines.addAll(controller::loadSectionPage());
        lines.addAll(controller::loadUpTheLms());
    }
    return lines;
}

}  // namespace

Lines modPage::gWriteHTML_PAGE_INDEX2(const std::vector<SectionEntry>& sections, const CourseBuild& course) {
    return filledLines(kPage, {{"documentType", kDocumentType},
                               {"sheets", colourSchemeLinks("")},
                               {"styleSwitch", garrScriptTable[STYLESWITCHER_JS]},
                               {"scorm", garrScriptTable[SCORM_JS]},
                               {"variables", variables(sections, course.settings)},
                               {"functions", functions(course.settings)},
                               {"finish", course.settings.IsPublish ? "SCOFinish_Advanced();" : ""},
                               {"schemes", schemeChoices()},
                               {"links", helpAndGlossary(course.project)}});
}
