#include "publish/classic/HomePages.h"

#include "output/Escapes.h"
#include "output/PageHead.h"
#include "output/Titles.h"
#include "platform/Text.h"
#include "publish/course/Controller.h"
#include "publish/course/HomePage.h"

namespace modPage {
namespace {

// The titles end before the logo, which would cover them.
constexpr std::string_view kPage = R"html(
<html>

<head>
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">
@fade@
<style type="text/css">
.link{cursor:pointer;font-weight:bold;color:blue;}
#mainTitle,.titleHolderID{max-width:@titleWidth@px}
</style>
@scripts@

@title@
<link rel="stylesheet" href="../../module.css">
@sheets@
<style>
<!--
div.Section1
    {page:Section1;}
-->
</style>
@transparence@
@summary@

</head>

@body@

</body>

</html>
)html";

constexpr std::string_view kLayout = R"html(
<table width="@width@" border="0" cellspacing="0" cellpadding="0" id="table1" height="408">
<tr height="100">
<td colspan="2" height="82">
@titles@
&nbsp;</td>
</tr>
<tr height="285" valign="top" align="left">
<td width="25" height="326"></td><td width="@innerWidth@" height="326">
<table width="100%" height="92%" border="0" cellspacing="16" cellpadding="0" id="table2">
<tr valign="top">
<td width="50%" align="left" height="270" >
@content@
</td>
</tr>

<tr><td colspan="2">
    <div style="position:absolute; bottom:0px; left:15px">
    </div>
</td></tr>
</table>

</td>
</tr>
</table>)html";

constexpr std::string_view kFrontTitle = R"html(
<div id="pageTitle" class="pageTitle" style="position: absolute; left: 40px; top: 53px" >
            @title@
          </div>)html";
constexpr std::string_view kCourseTitle = R"html(
<div id="mainTitle" class="mainTitle" style="position: absolute; left: 40px; top: 3px; width: @width@px" >
          @title@
        </div>)html";

constexpr std::string_view kTextAndMenu = R"html(
            @text@
          </p>
        <p>
<b>@instruction@</b>
</p>
</td><td width="42%" height="270">

<div id="MenuListItems"></div>
)html";

constexpr std::string_view kListing = R"html(
<script type="text/javascript" language="JavaScript">

function ListOutSections() {

var i=0;

  var stOut = "";
@table@
  document.getElementById('MenuListItems').innerHTML = stOut;


}

//parent.document.title = document.all['titleLayer'].innerText; out of body

</script> )html";

constexpr std::string_view kTable = R"js(
  stOut= stOut + "<table border=0 width=100% id=table1>";
@rows@
  stOut= stOut + "</table>";
)js";
constexpr std::string_view kRow = R"js(
    stOut= stOut + "   <tr>";
    stOut= stOut + "       <td align=left valign=top width=26>";
@icon@
    stOut= stOut + ".gif width=17 height=17></td>";
@entry@
    stOut= stOut + "       </td>";
    stOut= stOut + "   </tr>";)js";

constexpr std::string_view kIconByState = R"js(
    stOut= stOut + "       <img border=0 src=../../images/system/";
    switch (window.parent.znPagesDisplay[i])
    {
    case 1:
      stOut= stOut + "front_half";
      break;
    case 2:
      stOut= stOut + "front_full";
      break;
    default:
      stOut= stOut + "front_empty";
      break;
    })js";
constexpr std::string_view kLinkIfOpen = R"js(
    if (window.parent.znComplete >= i) {
       stOut= stOut + "       <td align=left valign=top><div class='link' role='link' tabindex='0' onkeydown='if(event.key==\"Enter\")click()' onclick='window.parent.NewSection(" + eval(i) + ")' >"+ eval("window.parent.znPagesTitle[i]") + "</div>"
       }
    else {
       stOut= stOut + "       <td align=left valign=top>"+ eval("window.parent.znPagesTitle[i]") 
       })js";
constexpr std::string_view kFixedIcon =
    R"js(    stOut= stOut + "       <img border=0 src=../../images/system/front_empty";)js";
constexpr std::string_view kFixedEntry =
    R"js(    stOut= stOut + "       <td align=left valign=top><div class='link'>@title@</div>";)js";

constexpr std::string_view kInteractiveScripts = R"html(
<link rel="stylesheet" type = "text/css" href="menu.css">
        <script language="javascript" type="text/javascript" >
@disableMenu@
        </script>
<script src="../../js/cv_ns.js" type="text/javascript" language="JavaScript"></script>
<script src="../../js/cv_styleswitcher.js" type="text/javascript" language="JavaScript"></script>
<script src="../../js/cv_menu.js" type="text/javascript" language="JavaScript"></script>)html";

constexpr std::string_view kInteractiveBody = R"html(
<body onload="@arrival@setup();">


        <div id="Menu" class="pageDivWrapper">
@layout@

<div id = "menusection" >
    <div id ="leftside" onmouseout="resetDesc()">  
    </div>
    <div id = "descarea">
    </div>
</div>

</div>)html";

constexpr std::string_view kMenuItem = R"css(
@selector@   {color:#000000;
            font-weight:bold;
            width:320px;
    
            text-indent:-30px;
            padding-left:35px;
            padding-top:8px;
            padding-bottom:5px;
            cursor:pointer;
            background-image: url(../../images/system/@picture@);
}

)css";

constexpr std::string_view kMenuSheet = R"css(
h3      {margin:0px;
        padding: 0px;
        }
@open@
@closed@
.menudescription{width:300px;
                margin-bottom:10px;
                padding-left:10px;
                display:none;

}

.trans{
vertical-align:-4px;

}

.sectionhold{
                width:350px;

}

#descarea{  position:absolute;
            left:380px;
            top:10px;
            height:366px;
            width:314px;
            padding:10px;
            background-image: url(../../images/system/backgroundicon.gif);
            background-repeat:no-repeat;
}

#menusection    {position:absolute;
                left:20px;
                top:95px;
}

#leftside   {
            margin:20px;
            width: 360;
            }

.slider_image
{
    visibility: hidden;
}
)css";

struct HomePage {
    Lines scripts, sheets, transparence, body;
};

Lines homePage(const CourseBuild& course, const HomePage& parts) {
    Lines fade, title;
    gWriteHTML_DoWindowsFade(fade, course.project.recProject.iWindowsFade);
    gWriteHTML_WriteOutTitleCode(title, course.project.arrPageIndex[0].Title + " Main Page");
    return filledLines(kPage, {{"fade", fade},
                               {"titleWidth", course.backgrounds.iTopWidth - 100 - course.logo.Width},
                               {"scripts", parts.scripts},
                               {"title", title},
                               {"sheets", parts.sheets},
                               {"transparence", parts.transparence},
                               {"summary", summaryComment(course.settings, Design::Classic)},
                               {"body", parts.body}});
}

Lines layout(const CourseBuild& course, Lines titles, const Lines& content) {
    const int width = course.backgrounds.iTopWidth;
    addLogo(titles, course);
    return filledLines(kLayout,
                       {{"width", width - 100}, {"titles", titles}, {"innerWidth", width - 65}, {"content", content}});
}

std::string shown(const std::string& typed) {
    return escapes::elementText(text::trim(typed));
}

// In a whole course the browser fills the table from the controller; the editor's only shows the titles.
Lines menuTable(const std::vector<SectionEntry>& sections, const PublishSettings& settings) {
    Lines rows;
    if (settings.FullCourse) {
        rows.add("  for (i=1;i<window.parent.znPagesAt.length;i++) {");
        rows.fill(kRow, {{"icon", filledLines(kIconByState)}, {"entry", filledLines(kLinkIfOpen)}});
        rows.add("    }");
    } else {
        for (const SectionEntry& section : sections) {
            const std::string entry = filled(kFixedEntry, {{"title", controller::shownTitle(section)}});
            rows.fill(kRow, {{"icon", kFixedIcon}, {"entry", entry}});
        }
    }
    return rows.count() == 0 ? rows : filledLines(kTable, {{"rows", rows}});
}

}  // namespace

Lines gWriteHTML_PAGE_MENU_TRADITIONAL(const std::vector<SectionEntry>& sections, const CourseBuild& course) {
    const ProjectHeader& header = course.project.recProject;
    Lines titles;
    if (!text::isBlank(header.stFrontTitle)) titles.fill(kFrontTitle, {{"title", shown(header.stFrontTitle)}});
    titles.fill(kCourseTitle, {{"width", course.backgrounds.iTopWidth - 100},
                               {"title", shown(course.project.arrPageIndex[0].Title)}});
    const Lines content = filledLines(kTextAndMenu, {{"text", course.html(header.stFrontDescription)},
                                                     {"instruction", shown(header.stFrontInstruction)}});

    HomePage parts{.scripts = filledLines(kListing, {{"table", menuTable(sections, course.settings)}})};
    parts.body.add("<body ", gWriteHTML_BodyBackground(course.backgrounds), " onload=\"",
                   homeArrival(course.settings, "ListOutSections();"), "\">");
    parts.body.addAll(layout(course, titles, content));
    return homePage(course, parts);
}

Lines gWriteHTML_PAGE_MENU(const CourseBuild& course) {
    Lines titles;
    modPage_new::new_gWriteHTML_TitleHolders(titles, course.project.arrPageIndex[0].Title,
                                             course.project.recProject.stFrontTitle);
    HomePage parts{.scripts = filledLines(kInteractiveScripts, {{"disableMenu", disableMenu(course.settings)}})};
    modPage_new::new_gWriteHTML_HeadStyles(parts.sheets);
    gWriteHTML_DoTransparenceCode(parts.transparence);
    parts.body.fill(kInteractiveBody,
                    {{"arrival", homeArrival(course.settings)}, {"layout", layout(course, titles, {})}});
    return homePage(course, parts);
}

Lines gWriteHTML_PAGE_MENU_CSS() {
    const auto item = [](std::string_view selector, std::string_view picture) {
        return filledLines(kMenuItem, {{"selector", selector}, {"picture", picture}});
    };
    Lines lines;
    lines.add(R"(@CHARSET "UTF-8";)");
    lines.fill(kMenuSheet,
               {{"open", item(".menuitem", "menuback1.gif")}, {"closed", item(".disabledmenuitem", "menuback3.gif")}});
    return lines;
}

Lines gWriteHTML_PAGE_PRINTABLE() {
    return filledLines(R"html(
<html>
<head></head>
<body onload="window.opener.populatePrintableWindow()"></body>
</html>)html");
}

}  // namespace modPage
