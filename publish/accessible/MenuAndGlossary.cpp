#include "publish/accessible/MenuAndGlossary.h"

#include "catalogue/CourseScripts.h"
#include "output/Escapes.h"
#include "output/PageHead.h"
#include "pagetypes/Frames.h"
#include "platform/Text.h"
#include "publish/course/Glossary.h"
#include "publish/course/HomePage.h"

namespace {

constexpr std::string_view kMenu = R"html(
@documentType@

<html lang="EN">

<head>
<META http-equiv="Content-Style-Type" content="text/css">
<meta http-equiv="content-script-type" content="text/javascript">
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">
@sheets@
<script type="text/javascript" src="../../js/@styleSwitch@"></script>
<script type="text/javascript" language="javascript">
    function setStyle(styleName){
        setActiveStyleSheet(styleName);
    }
</script>
<script type="text/javascript" language="JavaScript">

function fnSelect(objId)
{
fnDeSelect();
if (document.selection)
{
var range = document.body.createTextRange();
range.moveToElementText(document.getElementById(objId));
range.select();
}
else if (window.getSelection)
{
var range = document.createRange();
range.selectNode(document.getElementById(objId));
window.getSelection().addRange(range);
}
fnDeSelect();
}
function fnDeSelect()
{
if (document.selection)
document.selection.empty();
else if (window.getSelection)
window.getSelection().removeAllRanges();
}

function ListOutSections() {

var i=0;

  var stOut = "";

  for (i=1;i<window.parent.znPagesAt.length;i++) {
    stOut= stOut + "   <ol id='" + i + "' class='";

    switch (window.parent.znPagesDisplay[i])
    {
    case 1:
      stOut= stOut + "listItemHalf";
      break;
    case 2:
      stOut= stOut + "listItemComp";
      break;
    default:
      stOut= stOut + "listItemEmpty";
      break;
    }
    stOut= stOut + "'><li>";
    if (window.parent.znComplete >= i) {
       stOut= stOut + "       <a href='' onclick='window.parent.NewSection(" + eval(i) + ");return false;' >"+ eval("window.parent.znPagesTitle[i]") + "</a>"
       }
    else {
       stOut= stOut + "       "+ eval("window.parent.znPagesTitle[i]") 
       }
    stOut= stOut + "       </li>";
    stOut= stOut + "   </ol>";
    }
  stOut= stOut + "";

  document.getElementById('listDiv1').innerHTML = stOut;

}

//parent.document.title = document.all['titleLayer'].innerText; out of body

</script> 

<title>Corvane Brisa v5.03.0.00</title>


<style type="text/css" >
<!--
div.Section1
    {page:Section1;}
-->
</style>
@summary@

</head>
<body onLoad="@openLms@window.parent.LoadMenuPage();ListOutSections();window.parent.SetThisPage(0,0);fnSelect('listDiv1');fnDeSelect;" onUnload="window.parent.LeaveThisPage(2);">
        <div id="titleHolder0" class="titleHolderID">@title@</div>
        <div id="titleHolder1" class="titleHolderID">Home Page</div><br>

        <div id="bodyText" class="bodyTextID">
        @text@
        </div><br>
    <div id="listDiv1" class="listDiv">

    </div>

</body>

</html>
)html";

constexpr std::string_view kGlossary = R"html(
<html>
<head>
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">
@fade@
<title>@title@</title>

<link rel="stylesheet" href="module.css">

<body>
<table id="glossary" name="glossary" rules="rows">
<tr>
<th width="20%">
Letter
</th>
<th width="30%">
Word
</th>
<th width="*">
Meaning
</th>
</tr>
@rows@

</table>
</body>

</html>
)html";

constexpr std::string_view kLetter =
    R"html(<tr><td></td></tr><tr><td align="center"> @letter@ </td><td colspan="2">&nbsp;</td></tr>)html";
constexpr std::string_view kWord = R"html(
<tr><td></td>
<td align="center">@term@</td>
<td align="center">@definition@</td>
</tr>

)html";

}  // namespace

Lines modPage::gWriteHTML_PAGE_MENU2(const CourseBuild& course) {
    return filledLines(kMenu, {{"documentType", kDocumentType},
                               {"sheets", colourSchemeLinks("../../")},
                               {"styleSwitch", garrScriptTable[STYLESWITCHER_JS]},
                               {"summary", summaryComment(course.settings, Design::Accessible)},
                               {"openLms", course.settings.IsPublish ? "window.parent.LoadUpTheLMS();" : ""},
                               {"title", escapes::elementText(course.project.arrPageIndex[0].Title)},
                               {"text", course.html(course.project.recProject.stFrontDescription)}});
}

Lines modPage::gWriteHTML_PAGE_GLOSSARY2(const Project& project) {
    Lines fade, rows;
    gWriteHTML_DoWindowsFade(fade, project.recProject.iWindowsFade);
    std::string letter;
    for (const GlossaryEntry& entry : project.arrGlossary) {
        const std::string initial = text::upper(text::trim(entry.stTerm).substr(0, 1));
        if (initial != letter) rows.fill(kLetter, {{"letter", escapes::elementText(initial)}});
        letter = initial;
        rows.fill(kWord, {{"term", glossaryHtml(entry.stTerm)}, {"definition", glossaryHtml(entry.stDefinition)}});
    }
    return filledLines(kGlossary, {{"fade", fade}, {"title", glossaryWindowTitle(project)}, {"rows", rows}});
}
