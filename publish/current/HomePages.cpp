#include "publish/current/HomePages.h"

#include "catalogue/Colours.h"
#include "output/Escapes.h"
#include "output/PageHead.h"
#include "output/Titles.h"
#include "platform/Text.h"
#include "publish/course/CourseOptions.h"
#include "publish/course/HomePage.h"

namespace {

constexpr std::string_view kListMenu = R"html(
@head@
@scripts@
        <script type="text/javascript" language="JavaScript">
@disableMenu@
        </script>
@arrowStyle@
@summary@
    </head>
<body onload="@load@new_ListOutSections(window.parent.course,document.getElementById('listDiv1'));">
        <div id="Menu" class="pageDivWrapper">
@titles@
@list@
        </div>
    </body>
</html>
)html";

constexpr std::string_view kTextAndList = R"html(
        <div id="bodyText" class="bodyText ovMenuBody textContent">
          @text@
        <div style="padding-top:12px;"><span class="bold">@instruction@
        </span></div>
        </div>
        <div id="listDiv1" class="listDiv ovListDiv"><div class="clear_all"></div></div>
)html";

constexpr std::string_view kFlashMenu = R"html(
@head@
        <link rel="stylesheet" href="../../images/menu/menu.css" type="text/css"   >
        <script language="javascript" type="text/javascript" >
@disableMenu@
        </script>
@scripts@
        <script language="javascript" type="text/javascript" src="../../js/cv_flash.js"></script>
        <script language="javascript" type="text/javascript" src="../../js/cv_flashcom.js"></script>
        <script type="text/javascript" src="../../images/menu/menu.js"></script>
        <script type="text/javascript" language="JavaScript">
  function ListOutSections(){new_ListOutSections(window.parent.course,document.getElementById('listDiv1'));updateMenuInfo();}
  </script>
@arrowStyle@
@summary@
    </head>
<body onload="@load@ListOutSections();">
        <div id="Menu" class="pageDivWrapper">
@titles@
        </div>
        <div id="bodyText" class="bodyText">
  <div style="text-align:center;width:auto;">
<div id="flashItem">
          <a href="https://get.adobe.com/flashplayer/">
                   <img src="../../images/system/get_flash_player.gif" alt="Get Adobe Flash player" />
          </a>
</div>
</div>
<div id="altflashmenu">
@list@
</div>
        </div >
<script>
            var MSTYLERID=false, PENDIN_NOT=false,iAttempt=0;
            PENDIN_NOT=KQ_NS.attach_notify('after_register_notify',function(){
                kq_ns.log('Attempting to attach the style switch menu, attempt:' + (++iAttempt));
                MSTYLERID=kq_ns.attach_notify('after_style_switch',function(){
                    if(kq_ns.STYLER.getCurrentStyleAccessible()){
                        ListOutSections=function(){new_ListOutSections(window.parent.course,document.getElementById('listDiv1'));};
                    }else{
                        ListOutSections=function(){updateMenuInfo();};
                    }
                    ListOutSections();
                 });
                if(MSTYLERID!==false){
                    kq_ns.log('successfully attached the after style hange event with id : ' + MSTYLERID);
                    kq_ns.dettach_notify(PENDIN_NOT);
                    kq_ns.attachAnEvent(window,'beforeunload',function(detID){
                        var dID = detID;
                        return function(){
                            KQ_NS.dettach_notify(dID);
                        }
                    }(MSTYLERID));
                }
            });
        
        </script>
    </body>
</html>
)html";

constexpr std::string_view kFlashMenuInEditor = R"html(
        <style type="text/css">
              #flashcontent{ margin-left:-40px; }
        </style>
)html";

constexpr std::string_view kInteractiveMenu = R"html(
<html>

<head>
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">
@fade@
<style type="text/css">
.link{cursor:pointer;font-weight:bold;color:blue;}
</style>

        <script language="javascript" type="text/javascript" >
@disableMenu@
        </script>
@scripts@
<script src="../../js/cv_menu.js" type="text/javascript" language="JavaScript"></script>



@title@
<link rel="stylesheet" href="../../module.css">
@styles@

<style>
<!--
div.Section1
    {page:Section1;}
-->
</style>
@transparence@
@arrowStyle@
@summary@

</head>

<body @gap@onload="@load@setup();">


        <div id="Menu" class="pageDivWrapper">
@titles@
<div id = "menusection">
    <div id ="leftside" onmouseout="resetDesc()" class="textContent stdbodyleft half_width">  
    </div>
    <div id = "descarea" class="textContent stdbodyright half_width">
    </div>
        <div class="clear_all"></div>
</div>

</div>
</body>

</html>
)html";

Lines head() {
    Lines lines;
    lines.add(kDocumentType);
    lines.add(R"(<html lang="en" >)");
    lines.add("    <head>");
    modPage_new::new_gWriteHTML_HeadMeta(lines);
    modPage_new::new_gWriteHTML_HeadStyles(lines);
    return lines;
}

Lines scripts() {
    Lines lines;
    modPage_new::new_gWriteHTML_HeadScripts(lines);
    return lines;
}

// Each section that is open gets the arrow of the design, if that has one.
Lines arrowStyle(const CourseBuild& course) {
    const std::string arrow = course.systemPicture("nextp");
    if (arrow.ends_with('/')) return {};
    return filledLines(
        R"css(<style type="text/css">html:not(.plain) .sections [href]::after{background-image:url("@arrow@")}</style>)css",
        {{"arrow", arrow}});
}

// A front page without a title of its own has that of the project in its place.
Lines titles(const Project& project) {
    const std::string& course = project.arrPageIndex[0].Title;
    const std::string& front = project.recProject.stFrontTitle;
    const bool isBlank = text::isBlank(front);
    Lines lines;
    modPage_new::new_gWriteHTML_TitleHolders(lines, isBlank ? "" : course, isBlank ? course : front);
    return lines;
}

Lines titlesAndLogo(const CourseBuild& course) {
    Lines lines = titles(course.project);
    addLogo(lines, course);
    return lines;
}

Lines textAndList(const ProjectHeader& header) {
    const std::string colour = modColour::gConvertColourSpecVB_HTML(header.lngColour3);
    return filledLines(kTextAndList, {{"text", modPage::gWriteHTML_DoRTFtoHTML(header.stFrontDescription, colour)},
                                      {"instruction", escapes::elementText(header.stFrontInstruction)}});
}

}  // namespace

namespace modPage_new {

Lines gWriteHTML_PAGE_MENU(const CourseBuild& course) {
    return filledLines(kListMenu, {{"head", head()},
                                   {"scripts", scripts()},
                                   {"disableMenu", disableMenu(course.settings)},
                                   {"arrowStyle", arrowStyle(course)},
                                   {"summary", summaryComment(course.settings, Design::Current)},
                                   {"load", homeArrival(course.settings)},
                                   {"titles", titlesAndLogo(course)},
                                   {"list", textAndList(course.project.recProject)}});
}

Lines new_gWriteHTML_PAGE_MENU_Flash(const CourseBuild& course) {
    const PublishSettings& settings = course.settings;
    return filledLines(kFlashMenu, {{"head", head()},
                                    {"scripts", scripts()},
                                    {"disableMenu", disableMenu(settings)},
                                    {"arrowStyle", arrowStyle(course)},
                                    {"summary", settings.FullCourse ? summaryComment(settings, Design::Current)
                                                                    : filledLines(kFlashMenuInEditor)},
                                    {"load", homeArrival(settings)},
                                    {"titles", titles(course.project)},
                                    {"list", textAndList(course.project.recProject)}});
}

Lines new_gWriteHTML_PAGE_MENU_Interactive(const CourseBuild& course) {
    Lines fade, title, styles, transparence;
    modPage::gWriteHTML_DoWindowsFade(fade, course.project.recProject.iWindowsFade);
    modPage::gWriteHTML_WriteOutTitleCode(title, course.project.arrPageIndex[0].Title + " Main Page");
    new_gWriteHTML_HeadStyles(styles);
    modPage::gWriteHTML_DoTransparenceCode(transparence);
    return filledLines(kInteractiveMenu, {{"fade", fade},
                                          {"disableMenu", disableMenu(course.settings)},
                                          {"scripts", scripts()},
                                          {"title", title},
                                          {"styles", styles},
                                          {"transparence", transparence},
                                          {"arrowStyle", arrowStyle(course)},
                                          {"summary", summaryComment(course.settings, Design::Current)},
                                          {"gap", isSingleSco(course.settings) ? " " : ""},
                                          {"load", homeArrival(course.settings)},
                                          {"titles", titlesAndLogo(course)}});
}

}  // namespace modPage_new
