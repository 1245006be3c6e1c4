#include "pagetypes/Frames.h"

#include <algorithm>

#include "output/Escapes.h"
#include "output/PageBody.h"
#include "output/PageHead.h"
#include "output/PageSound.h"
#include "output/QuestionScripts.h"
#include "output/Titles.h"
#include "pagetypes/PageWriters.h"
#include "platform/Text.h"

using namespace modPage;
using namespace modPage_new;

namespace {

constexpr std::string_view kAccessiblePage = R"html(
@documentType@
<html lang="en">
<head>
<title>@title@</title>
@sheets@
@scripts@
<script language="javascript" type="text/javascript" src="../../js/cv_styleswitcher.js"></script>
<script language="javascript" type="text/javascript">
@variables@
    function setStyle(styleName){
        setActiveStyleSheet(styleName);
    }
</script>
<meta http-equiv="Content-Style-Type" content="text/css">
<meta http-equiv="content-script-type" content="text/javascript">
<meta http-equiv="Content-Type" content="text/html; charset=iso-8859-1">
</head>
<body onLoad="window.parent.SetThisPage(@section@,@page@);window.parent.loadLowerPage();@onLoad@" onUnload="window.parent.LeaveThisPage(@section@);@onUnload@">
        <div id="titleHolder0" class="titleHolderID">@sectionTitle@ Page (@page@/@pages@):</div>
        <div id="titleHolder1" class="titleHolderID">@pageTitle@</div><br>
        <div id="explain" class="bodyTextID">@description@</div><br>
@sound@
@content@
</body>
</html>)html";

constexpr std::string_view kColourSchemeLinks = R"html(
<link rel="stylesheet" type="text/css" href="@root@generic.css" title="default">
<link rel="alternate stylesheet" type="text/css" href="@root@generic-yellow.css" title="yellow">
<link rel="alternate stylesheet" type="text/css" href="@root@generic-invert.css" title="invert">
<link rel="alternate stylesheet" type="text/css" href="@root@generic-yellowBlack.css" title="blackY">
<link rel="alternate stylesheet" type="text/css" href="@root@generic-redBlue.css" title="redBlue">
<link rel="alternate stylesheet" type="text/css" href="@root@generic-orangePurple.css" title="orangePurple">)html";

// The titles of a classic page push its text down, so that neither a long one nor the logo covers anything.
constexpr std::string_view kTitlesInFlow = R"html(
<style type="text/css">
#mainTitle,#pageTitle{position:static!important;width:auto!important;height:auto;min-height:30px;margin-right:@logoWidth@px}
#pageTitle{min-height:@restOfLogo@px}
#table1>*>:first-child>:first-child{width:25px}
p:has(+#table1){display:none}
</style>)html";

void addSoundScript(Lines& lines, const CoursePage& page, const std::string& file) {
    gWriteHTML_WriteOutSoundCode(lines, page.nameOnDisk(file), page.project().recProject.bAudio);
}

// Of an accessible page; nothing without a file, or if the project allows no sounds.
Lines soundLink(const CoursePage& page, const std::string& file) {
    if (page.project().recProject.bAudio == kFalse || text::isBlank(file)) return {};
    return filledLines(R"(
        <div id="soundLink" class="bodyTextID">There is a <a href="@file@" target="_blank">link to an audio file</a> attached to this page</div><br>)",
                       {{"file", page.userFile(file)}});
}

// A current page plays its sound if the project allows sounds. The build warns of a file that the course lacks.
void addCurrentSound(Lines& lines, const CoursePage& page) {
    const std::string& file = soundOf(page);
    if (page.project().recProject.bAudio == kFalse || text::isBlank(file) || !page.hasFile(file)) return;
    new_gWriteHTML_SoundLink(lines, page.nameOnDisk(file), page.settings());
}

// Nothing for 0.
std::string heightAttribute(int height) {
    return height == 0 ? "" : Lines::line(" height=\"", height, "\"");
}

// Up to its style sheet; `meta` follows its own two lines.
Lines classicHead(const CoursePage& page, const Lines& meta = {}) {
    Lines lines = filledLines(R"(
<html>
<head>
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">)");
    lines.addAll(meta);
    gWriteHTML_DoWindowsFade(lines, page.project().recProject.iWindowsFade);
    gWriteHTML_WriteOutTitleCode(lines, Lines::line(text::trim(page.project().arrPageIndex[0].Title), " (Section ",
                                                    page.section, " Page ", page.number, ")"));
    lines.add(R"(<link rel="stylesheet" href="../../module.css">)");
    return lines;
}

void addCurrentHead(Lines& lines, const CoursePage& page, const CurrentPage& parts) {
    lines.add(kDocumentType);
    if (parts.start == Start::Classic || parts.start == Start::ClassicWithMeta) {
        Lines meta;
        if (parts.start == Start::ClassicWithMeta) new_gWriteHTML_HeadMeta(meta);
        lines.addAll(classicHead(page, meta));
    } else {
        lines.add(parts.start == Start::English ? R"(<html lang="en">)" : "<html>");
        lines.add("<head>");
        new_gWriteHTML_HeadMeta(lines);
    }
    lines.addAll(parts.beforeStyles);
    new_gWriteHTML_HeadStyles(lines);
    if (!parts.sheet.empty())
        lines.add(R"(<link rel="stylesheet" type="text/css" href="../../js/)", parts.sheet, R"(">)");
    if (parts.pageScripts == PageScripts::InHead) new_gWriteHTML_HeadScripts(lines);
    lines.addAll(parts.head);
    lines.add("</head>");
}

}  // namespace

Lines currentPage(const CoursePage& page, const CurrentPage& parts) {
    const PublishSettings& settings = page.settings();
    Lines lines;
    addCurrentHead(lines, page, parts);
    lines.add("<body", new_gWriteHTML_BodyOnLoadText(settings, page.section, page.number, parts.onLoad, parts.hidden),
              parts.isSelectable ? "" : R"( onselectstart="return false")",
              gWriteHTML_BodyOnUnLoadText(settings, page.section, parts.onUnload, page.question), ">");
    lines.add(R"(        <div id=")", parts.id, R"(" class="pageDivWrapper">)");
    new_gWriteHTML_TitleHolders(lines, page.sectionTitle, page.title(), page.number, page.pages, settings);
    if (parts.isDescribed) new_gWriteHTML_PageDescription(lines, descriptionOf(page));
    addCurrentSound(lines, page);

    const std::string close =
        page.course.bAccess ? new_gWriteHTML_AltContent(lines, page.htmlIfFilled(parts.alternative)) : "";
    lines.addAll(parts.content);
    lines.add("        ", close, "</div>");

    if (parts.pageScripts == PageScripts::AtEnd) new_gWriteHTML_HeadScripts(lines);
    lines.addAll(parts.scripts);
    lines.addText("</body>\n</html>");
    return lines;
}

Lines sharedScripts() {
    Lines lines;
    new_gWriteHTML_HeadScripts(lines);
    return lines;
}

Lines questionVariables(const CoursePage& page, const NavButtonFlags& hidden) {
    Lines lines;
    gWriteHTML_WriteOutQuizText(lines, hidden, page.question);
    if (page.question > 0) lines.add("var questionMark='", page.course.questionMark(page.entry), "';");
    return lines;
}

Lines colourSchemeLinks(std::string_view root) {
    return filledLines(kColourSchemeLinks, {{"root", root}});
}

Lines accessiblePage(const CoursePage& page, const AccessiblePage& parts) {
    const std::string description = page.plain(parts.description.empty() ? descriptionOf(page) : parts.description);
    const std::string alternative = page.htmlIfFilled(parts.alternative, parts.alternativeBreaks);
    return filledLines(kAccessiblePage,
                       {{"documentType", kDocumentType},
                        {"title", parts.title},
                        {"sheets", colourSchemeLinks("../../")},
                        {"scripts", parts.scripts},
                        {"variables", parts.variables},
                        {"section", page.section},
                        {"page", page.number},
                        {"pages", page.pages},
                        {"onLoad", parts.onLoad},
                        {"onUnload", parts.onUnload},
                        {"sectionTitle", page.plain(page.sectionTitle)},
                        {"pageTitle", page.plain(page.title())},
                        {"description", parts.isDescribed ? gWriteHTML_DoLineBreaks(description) : ""},
                        {"sound", soundLink(page, parts.sound)},
                        {"content", alternative.empty() ? parts.content : accessibleText(alternative)}});
}

Lines accessibleText(std::string_view html) {
    return filledLines(R"(        <div id="bodyText1" class="bodyTextID">@text@</div><br>)", {{"text", html}});
}

Lines accessiblePicture(const CoursePage& page, const PageImage& image) {
    if (text::isBlank(image.stFile)) return {};
    return filledLines(
        R"(        <div id="imageWrapper" class="imageWrapperID"><img alt="@alt@" src="@file@" ></div><br>)",
        {{"alt", gWriteOutTagText(image.stAlt)}, {"file", page.userFile(image.stFile)}});
}

Lines accessiblePictureAndText(const CoursePage& page, const PageImage& image, std::string_view richText) {
    constexpr std::string_view kContent = R"(
@picture@
        <div id="bodyText" class="bodyTextID">
            @text@
        </div>)";
    return filledLines(kContent, {{"picture", accessiblePicture(page, image)}, {"text", page.html(richText)}});
}

Lines accessibleColumn(int number, std::string_view heading, std::string_view html, ColumnEnd end) {
    return filledLines(
        R"(
        <div id="columnHeader@number@" class="columnHeader">@heading@</div>
        <div id="bodyText@number@" class="bodyTextID">
        @text@
        <p>
        </p>
        </div>@break@)",
        {{"number", number}, {"heading", heading}, {"text", html}, {"break", end == ColumnEnd::Break ? "<br>" : ""}});
}

Lines classicPage(const CoursePage& page, const ClassicPage& parts) {
    constexpr std::string_view kBody = R"(
<table border="0" width="@width@" id="table1" cellspacing="0"@height@>
    <tr>
        <td width="25" height="58">&nbsp;</td>
        <td height="58">
@titles@
        </td>
    </tr>
    <tr>
        <td width="25"><img width="25" height="1" src="../../images/system/space.gif"></td>
@content@
    </tr>
</table>
@behind@)";
    return classicPageAround(page, parts,
                             filledLines(kBody, {{"width", page.course.backgrounds.iTopWidth - parts.margin},
                                                 {"height", heightAttribute(parts.height)},
                                                 {"titles", classicTitles(page)},
                                                 {"content", parts.content},
                                                 {"behind", parts.behind}}));
}

Lines classicPageInTwoTables(const CoursePage& page, const ClassicPage& parts, int indent) {
    constexpr std::string_view kBody = R"(
<table border="0" width="@titleWidth@" id="table1" cellspacing="0" height="59">
    <tr>
        <td width="5">&nbsp;</td>
        <td@height@>
@titles@
        </td>
    </tr>
</table>
<table width="@width@" border="0" cellspacing="0" cellpadding="0" id="table2">
<tr height="285" valign="top" align="left">
<td width="@indent@"><img width="@indent@" height="1" src="../../images/system/space.gif"></td><td width="@innerWidth@">
@content@
</td>
</tr>
</table>
@behind@)";
    const int width = page.course.backgrounds.iTopWidth;
    return classicPageAround(page, parts,
                             filledLines(kBody, {{"titleWidth", width - parts.margin},
                                                 {"height", heightAttribute(page.course.logo.Height)},
                                                 {"titles", classicTitles(page)},
                                                 {"width", width - 40},
                                                 {"indent", indent},
                                                 {"innerWidth", width - 65},
                                                 {"content", parts.content},
                                                 {"behind", parts.behind}}));
}

Lines classicPageAround(const CoursePage& page, const ClassicPage& parts, Lines body) {
    const PublishSettings& settings = page.settings();
    const LogoSize logo = page.course.logo;
    Lines lines = classicHead(page);
    lines.fill(kTitlesInFlow, {{"logoWidth", logo.Width}, {"restOfLogo", std::max(logo.Height - 30, 30)}});
    lines.addAll(parts.head);
    gWriteHTML_WriteOutFocusCode(lines, parts.focus);
    addSoundScript(lines, page, parts.sound);
    lines.addAll(parts.effects);
    lines.add("</head>");
    lines.add("<body ", gWriteHTML_BodyBackground(page.course.backgrounds),
              gWriteHTML_BodyOnLoadText(settings, page.section, page.number, parts.onLoad, parts.hidden),
              gWriteHTML_BodyOnUnLoadText(settings, page.section, parts.onUnload, page.question), ">");
    lines.addAll(std::move(body));
    lines.addText("</body>\n</html>");
    return lines;
}

Lines classicTitles(const CoursePage& page) {
    const CourseBuild& course = page.course;
    Lines lines;
    gWriteHTML_DoPageTitles(lines, page.title(), course.project.recProject, course.logo, course.backgrounds.iTopWidth);
    return lines;
}

Lines blankLines(int count) {
    Lines lines;
    for (int i = 0; i < count; ++i) lines.add("<p>&nbsp;</p>");
    return lines;
}
