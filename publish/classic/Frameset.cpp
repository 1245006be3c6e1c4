#include "publish/classic/Frameset.h"

#include "catalogue/Colours.h"
#include "catalogue/CourseScripts.h"
#include "output/Escapes.h"
#include "output/PageHead.h"
#include "platform/Text.h"
#include "publish/classic/ButtonBar.h"
#include "publish/course/Controller.h"
#include "publish/course/CourseOptions.h"

using modRTF2HTML3::EscapeForJavaScript;

namespace {

constexpr std::string_view kIndex = R"html(
<html>

<head>
<link rel="shortcut icon" href="images/system/brisa5.ico" type="image/x-icon" />
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">

@scripts@

<script type="text/javascript" language="JavaScript">

// Manage page navigation
var znThisPage=0;
var znThisSection=0;

@variables@

@functions@
</script>


<title>@title@</title>

</head>

@frameset@


</html>
)html";

constexpr std::string_view kSetThisPage = R"js(
function SetThisPage(nS,nP) {
@arrival@
  if (nP != 0) mainFrame1.document.getElementById("mainTitle").innerHTML=znPagesTitle[nS];
  hideMenu=0;
}

)js";

// The frameset is written by a script, since only the LMS knows the page to open. A lock ends with its page: no other
// page would lift it.
constexpr std::string_view kLaunchPage = R"html(
<html>

<head>
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">

@scripts@

<script type="text/javascript" language="JavaScript">

// Manage page navigation
var znThisPage=1;
var znTotPage=@pages@;
var znMaxPage=1;
var znPagesTitle="@title@";
@buttons@
var hideMenu=0;

@quiz@
var iFirstQuestion=@firstQuestion@;
var ar0 = "page_1.htm";
var iStartLMS=0;

function showThisPage() {
  hideMenu=0;
  mainFrame1.location.href="sections/section_@section@/page_" + znThisPage + ".htm";
}

function NextPage() {
  if (znThisPage < znTotPage) znThisPage++;
  showThisPage();
  if (znThisPage > znMaxPage) znMaxPage=znThisPage;
}

function PreviousPage() {
  if (znThisPage > 1) znThisPage--;
  showThisPage();
}

@setThisPage@
@locks@
@bar@
@lmsNote@
function LoadUpTheLMS() {
  if (iStartLMS == 0) {
    SCOInit_Standard();
    iStartLMS=1;
    ar0="page_" + znThisPage + ".htm";
  }
}

@close@
LoadUpTheLMS();

</script>


<title></title>

</head>
<script language="JavaScript">
<!--

document.write(
@frameset@
);

// -->
</script>

</html>

)html";

constexpr std::string_view kClassicArrival = R"js(
function SetThisPage(nP) {
@arrival@
  mainFrame1.document.getElementById("mainTitle").innerHTML=znPagesTitle;
}

)js";
// Accessible pages show their section's title themselves, and call what their own course index offers.
constexpr std::string_view kAccessibleArrival = R"js(
function SetThisPage(nS,nP) {
@arrival@
}

function LeaveThisPage(nS) {}

)js";

constexpr std::string_view kLmsNote = R"js(
/* page_0 is loaded before the code for the load of the main frameset
   this means that the LMS needs to be called on the load of the page_0
   page. 
  
   Also: All LMS code must sit in the parent file, ie index

*/)js";

constexpr std::string_view kFrameset = R"html(
<frameset cols="*,@width@,*" frameborder="NO" border="0" framespacing="0" @finish@>
  <frame src="@root@blank.htm" name="upperFrame" scrolling="NO" noresize marginwidth="0" marginheight="0" frameborder="NO" TITLE="CV Upper">
  <frameset rows="@top@,*,@bottom@">
  <frame name="mainFrame" src="@root@upper.htm"  noresize scrolling="NO" frameborder="NO" TITLE="Main content frame">
    <frame name="mainFrame1" width="@width@" src="@first@">
    <frame name="mainFrame2" src="@root@lower.htm" noresize scrolling="NO">
    </frameset>
  <frame src="@root@blank.htm" id="lowerFrame" name="lowerFrame" scrolling="NO" noresize marginwidth="0" marginheight="0" frameborder="NO" TITLE="CV Lower">
</frameset>
<noframes><body bgcolor="#FFFFFF">
</body></noframes>)html";

// `finish` is the function that ends the talk with the LMS; "" without one.
Lines frameset(const CourseBuild& course, std::string_view root, std::string_view firstPage, std::string_view finish) {
    const BannerHeights sizes =
        modPage::gWriteHTML_PAGE_INDEX_GetBannerHeights(course.folders.ImagesSystem, course.backgrounds);
    const std::string handlers = filled(R"x(onunload="@call@();" onbeforeunload="@call@();")x", {{"call", finish}});
    return filledLines(kFrameset, {{"width", sizes.iCourseWidth},
                                   {"top", sizes.iTopHeight},
                                   {"bottom", sizes.iBottomHeight},
                                   {"root", root},
                                   {"first", firstPage},
                                   {"finish", finish.empty() ? "" : handlers}});
}

Lines asArguments(const Lines& html) {
    Lines arguments;
    for (const std::string& line : html) arguments.add("'", line, "',");
    arguments.last().pop_back();
    return arguments;
}

Lines scripts(std::string_view root, bool withLms) {
    Lines lines;
    for (const CourseScript script : {SCORM_JS, QUIZ_JS}) {
        if (script == SCORM_JS && !withLms) continue;
        lines.add(R"(<script src=")", root, "js/", garrScriptTable[script],
                  R"(" type="text/javascript" language="JavaScript"></script>)");
    }
    return lines;
}

Lines quizVariables(const BuildOrder& order, int section, int questions) {
    const ScoringSettings scoring =
        chosenScoring(order, section)
            .value_or(ScoringSettings{.RecordScore = RECORD_EACH_ATTEMPT, .QuestionCount = questions});
    return controller::quizVariables(scoring.RecordScore, scoring.QuestionCount);
}

// The interactive menu shows them.
Lines descriptions(const std::vector<SectionEntry>& sections, const ProjectHeader& header) {
    const std::string colour = modColour::gConvertColourSpecVB_HTML(header.lngColour3);
    Lines lines = controller::array("znPagesDesc", 0);
    const auto add = [&](int number, const std::string& richText) {
        const std::string html = text::trim(modPage::gWriteHTML_DoRTFtoHTML(richText, colour));
        lines.add("znPagesDesc[", number, "]=\"", EscapeForJavaScript(html), "\";");
    };
    add(0, header.stFrontDescription);
    for (const SectionEntry& section : sections) add(section.number, section.Description);
    return lines;
}

// The buttons of the bar that leave or print the course.
Lines closeAndPrint() {
    Lines lines = controller::courseClose();
    modPage::gWriteHTML_DoPagePrintRoutine(lines);
    return lines;
}

// The pages of a course for the Oracle LMS do not tell when they are left.
bool keepsTimes(const PublishSettings& settings) {
    return settings.LMSOutput != ORACLE_LMS;
}

Lines indexFunctions(const CourseBuild& course) {
    const PublishSettings& settings = course.settings;
    Lines lines = controller::moves("mainFrame1", settings);
    if (keepsTimes(settings)) lines.addAll(controller::leaveThisPage());
    lines.fill(kSetThisPage, {{"arrival", controller::arrival(keepsTimes(settings), isSingleSco(settings))}});
    lines.addAll(courseButtonBar(course));
    lines.addAll(controller::buttonLocks());
    lines.addAll(controller::loadMenuPage());
    if (isSingleSco(settings)) {
        lines.addAll(controller::loadSectionPage());
        lines.fill(kLmsNote);
        lines.addAll(controller::loadUpTheLms());
    }
    lines.addAll(closeAndPrint());
    return lines;
}

}  // namespace

Lines modPage::gWriteHTML_PAGE_INDEX(const std::vector<SectionEntry>& sections, const CourseBuild& course,
                                     const BuildOrder& order, int questions) {
    const int count = static_cast<int>(sections.size());
    Lines variables = controller::sectionVariables(sections, descriptions(sections, course.project.recProject));
    if (keepsTimes(course.settings)) variables.addAll(controller::timeVariables(count));
    variables.addAll(quizVariables(order, 0, questions));
    variables.addAll(controller::openVariables(count, course.settings.SectionAccess));

    const bool withLms = isSingleSco(course.settings);
    return filledLines(
        kIndex,
        {{"scripts", scripts("", withLms)},
         {"variables", variables},
         {"functions", indexFunctions(course)},
         {"title", escapes::windowTitle(text::trim(course.project.arrPageIndex[0].Title))},
         {"frameset", frameset(course, "", "sections/section_0/page_0.htm", withLms ? "SCOFinish_Advanced" : "")}});
}

Lines modPage::gWriteHTML_SCOFILE(const SectionEntry& section, const CourseBuild& course, const BuildOrder& order,
                                  int questions) {
    Lines arrival;
    arrival.add("  znThisPage=nP;");
    arrival.addAll(controller::reportStatus("znThisPage == znTotPage"));
    arrival.add("  if (iStart != 1) loadLowerPage();");
    const std::string_view setThisPage = course.design == Design::Accessible ? kAccessibleArrival : kClassicArrival;
    return filledLines(kLaunchPage,
                       {{"scripts", scripts("../../", true)},
                        {"section", section.number},
                        {"pages", section.PageCount},
                        {"title", EscapeForJavaScript(escapes::elementText(text::trim(section.Title)))},
                        {"buttons", controller::array("lowerButtons", 6, R"("")")},
                        {"quiz", quizVariables(order, section.number, questions)},
                        {"firstQuestion", section.firstQuestion},
                        {"setThisPage", filledLines(setThisPage, {{"arrival", arrival}})},
                        {"locks", controller::buttonLocks()},
                        {"bar", sectionButtonBar(course)},
                        {"lmsNote", filledLines(kLmsNote)},
                        {"close", closeAndPrint()},
                        {"frameset", asArguments(frameset(course, "../../", "',ar0,'", "SCOFinish_Standard"))}});
}
