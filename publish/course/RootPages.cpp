#include "publish/course/RootPages.h"

#include "document/Project.h"
#include "output/Escapes.h"
#include "output/PageHead.h"
#include "platform/Text.h"

namespace {

constexpr std::string_view kUpper = R"html(
<html>

<head>
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">

@title@
</head>

<body @background@>

</body>

</html>
)html";

constexpr std::string_view kOpenWindow = R"html(
<script language="JavaScript" type="text/JavaScript">
function MM_openBrWindow(theURL,winName,features) { 
  window.open(theURL,winName,features);
}

</script>
)html";

// The course's script fills the cells that are empty here.
constexpr std::string_view kLower = R"html(
<html>

<head>
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">


@title@

<link rel="stylesheet" href="module.css">
@openWindow@
@transparence@
</head>

<body @background@topmargin="0" leftmargin="10" rightmargin="0" bottommargin="0"@load@>

<table border="0" width="97%" id="table1" height="47" cellspacing="0" cellpadding="0">
    <tr>
        <td width="10">&nbsp;</td>
        <td><div id="LowerMenu1" >&nbsp;</div></td>
        <td width="65"><div id="LowerMenu2" >&nbsp;</div></td>
@print@
@help@
        <td width="65"><div id="LowerMenu7">@glossary@</div></td>
        <td width="466" align="center"><div id="LowerMenu3" >&nbsp;</div></td>
        <td width="33"><div id="LowerMenu4" >&nbsp;</div></td>
        <td width="171" align="center"><div id="LowerMenu5" >&nbsp;</div></td>
        <td width="43"><div id="LowerMenu6" >&nbsp;</div></td>
    </tr>
</table>

</body>

</html>
)html";
constexpr std::string_view kPrintCell =
    R"html(        <td width="65"><div id="LowerMenu9" ><a href=JavaScript:window.parent.framePrint('mainFrame1');><img border=0 class="trans" src=images/system/print.png width=76 height=34 alt='@text@'></a></div></td> )html";
constexpr std::string_view kHelpCell =
    R"html(        <td width="65"><div id="LowerMenu8" ><a target="external" href="included_files/@file@"><img border="0"  class="trans" src="images/system/help.png" width="82" height="34" alt="@text@"></a></div></td>)html";
constexpr std::string_view kOtherGlossary =
    R"html(<a target="external" href="@address@"><img border="0"  class="trans" src="images/system/glossary.png" width="94" height="34" alt="@text@"></a>)html";
constexpr std::string_view kOwnGlossary =
    R"html(<a href="JavaScript:MM_openBrWindow('glossary.htm','','toolbar=no, location=no, directories=no, status=no, menubar=no, scrollbars=yes, resizable=yes, width=800,height=494');"><img border=0 class="trans" src=images/system/glossary.png width=95 height=34 alt='@text@'></a>)html";

constexpr std::string_view kBlank = R"html(
<html>
<head>
<title></title>
</head>
<body>
<font color="#FFFFFF"> _</font>
</body>
</html>
)html";

constexpr std::string_view kDemo = R"html(
<!DOCTYPE html PUBLIC "-//W3C//DTD XHTML 1.0 Transitional//EN" "http://www.w3.org/TR/html4/loose.dtd" "http://www.w3.org/TR/xhtml1/DTD/xhtml1-transitional.dtd">
<html xmlns="http://www.w3.org/1999/xhtml" xml:lang="en" lang="en">
<head>
<meta http-equiv="Content-Type" content="text/html; charset=iso-8859-1" />
<title>Corvane - Preview Launch Page</title>


@openWindow@

<script language="JavaScript" type="text/JavaScript">
function DoTheOpen() { 
  MM_openBrWindow('index.htm','','toolbar=no, location=no, directories=no, status=no, menubar=no, scrollbars=no, resizable=yes, width=850,height=700');
  }
</script>


</head>

<body bgcolor="#fafaf5"  onLoad="DoTheOpen();">

<BR>
<BR>
<INPUT TYPE="button" NAME="testButton" VALUE="Start The Course"
onClick="DoTheOpen();">
<BR><BR>


</body>
</html>
)html";

constexpr std::string_view kPrintable = R"html(
<html>
<head>
@meta@
<meta name="viewport" content="width=device-width, initial-scale=1">
<link href="js/yui/build/cssreset/reset-min.css" type="text/css" rel="stylesheet"></link>
<link href="structure.css" type="text/css" rel="stylesheet"></link>
<link href="standard.css" type="text/css" rel="stylesheet"></link>
<link href="extra.css" type="text/css" rel="stylesheet"></link>
</head>
<body onload="window.opener.new_populatePrintableWindow(this)">
<div id="OpenInp" class="pageDivWrapper">
    <div class="titleWrapper">
    <div id="titleHolder0" class="titleHolderID">
        </div>
        <div id="titleHolder1" class="titleHolderID">
        </div>
        </div>
        <br>
        <div id="bodyText1" class="bodyTextID textContent"></div><br>
        <div class="mainText" id="initialTextLayer" name="initialTextLayer">
            <div id="ldiv" class="stdbodyleft half_width">
                <div id="bodyText1" class="bodyText textContent">
                   
                </div>
            </div>
            <div id="rdiv" class="stdbodyright half_width">
                
            </div>
            <div class="clear_all"></div>
        </div>
</div>
</body>
</html>
)html";

Lines emptyTitle() {
    Lines lines;
    modPage::gWriteHTML_WriteOutTitleCode(lines, "");
    return lines;
}

std::string background(const std::string& file, std::string_view behind = "") {
    return file.empty() ? "" : Lines::line("background=\"images/system/", file, "\"", behind);
}

std::string glossaryButton(const ProjectHeader& header, const ButtonTexts& texts) {
    if (header.iGlossaryKind == 2) {
        return filled(kOwnGlossary, {{"text", escapes::singleQuotedAttribute(texts[ALT_VIEWCOURSEGLOSSARY])}});
    }
    if (header.iGlossaryKind != 1) return "&nbsp;";
    return filled(kOtherGlossary, {{"address", modPage::gWriteOutTagText(header.stGlossaryAddress)},
                                   {"text", modPage::gWriteOutTagText(texts[ALT_VIEWEXTERNALGLOSSARY])}});
}

}  // namespace

namespace modPage {

Lines gWriteHTML_PAGE_UPPER(const BackgroundFiles& backgrounds) {
    return filledLines(kUpper, {{"title", emptyTitle()}, {"background", background(backgrounds.stTopFile)}});
}

Lines gWriteHTML_PAGE_LOWER(const Project& project, const PublishSettings& settings,
                            const BackgroundFiles& backgrounds) {
    const ProjectHeader& header = project.recProject;
    const ButtonTexts& texts = project.recButtonTexts;
    const std::string print = filled(kPrintCell, {{"text", escapes::singleQuotedAttribute(texts[ALT_PRINTPAGE])}});
    Lines transparence, help;
    gWriteHTML_DoTransparenceCode(transparence);
    if (!text::isBlank(header.stHelpFile)) {
        help.fill(kHelpCell, {{"file", escapes::fileAddress(header.stHelpFile)},
                              {"text", gWriteOutTagText(texts[ALT_VIEWHELPPAGE])}});
    }
    return filledLines(kLower, {{"title", emptyTitle()},
                                {"openWindow", filledLines(kOpenWindow)},
                                {"transparence", transparence},
                                {"background", background(backgrounds.stBottomFile, " ")},
                                {"load", settings.FullCourse ? R"x( onload="window.parent.loadLowerPage();")x" : ""},
                                {"print", header.bShowPrint != kFalse ? print : "<!--" + print + "-->"},
                                {"help", help},
                                {"glossary", glossaryButton(header, texts)}});
}

Lines gWriteHTML_PAGE_BLANK() {
    return filledLines(kBlank);
}

Lines gWriteHTML_PAGE_DEMO() {
    return filledLines(kDemo, {{"openWindow", filledLines(kOpenWindow)}});
}

}  // namespace modPage

Lines modPage_new::new_gWriteHTML_PAGE_PRINTABLE() {
    Lines meta;
    new_gWriteHTML_HeadMeta(meta);
    return filledLines(kPrintable, {{"meta", meta}});
}
