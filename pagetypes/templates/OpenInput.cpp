// Open input: the learner types a statement, which the course keeps under its number.
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"

namespace modPage_OPEN_IN {
namespace {

constexpr std::string_view kClassicBody = R"html(
<p>&nbsp;</p>
<table border="0" width="@width@" id="table1" cellspacing="0">
    <tr>
        <td width="13" height="8">&nbsp;</td>
        <td height="8">
@titles@
        </td>
    </tr>
    <tr>
        <td width="13">
            <img width="13" height="1" src="../../images/system/space.gif">
        </td>
        <td width="@innerWidth@">
            <table width="100%"  border="0" cellspacing="12" cellpadding="0" id="table2">
                <tr valign="top">
                <td width="50%">
                    <div class="mainText" id="mainText">
                    @text@
                    @gap@
                    <table border="0" width="100%" id="table3" cellpadding="5">
                        <tr>
                            <td align="left" valign="top">@side@
                            </td>
                            <td width="@half@" align="left" valign="top">
                    <textarea cols="39" rows="10" id="userInputField" class="mainText"  tabindex="1" name="S1"></textarea></td>
                        </tr>
                        <tr>
                            <td>&nbsp;</td>
                            <td width="@half@" align="right" valign="top">
                                @print@
                            </td>
                        </tr>
                    </table>
                    </div>
                </td>
                </tr>
            </table>
        </td>
    </tr>
</table>)html";

// A statement without a number is neither fetched nor kept.
std::string ifKept(const OPEN_INRecord& record, const char* call) {
    return record.iStatement != 0 ? call : "";
}

std::string variable(const OPEN_INRecord& record) {
    return Lines::line("openInputType = \"statement", record.iStatement, "\";");
}

}  // namespace

Lines new_gWriteHTML_OPEN_INPUT(const CoursePage& page, const OPEN_INRecord& record) {
    constexpr std::string_view kContent = R"(
        <div id="bodyText1" class="bodyTextID textContent">@text@</div><br>
        <div class="mainText" id="initialTextLayer" name="initialTextLayer">
            <div id="ldiv" class="stdbodyleft half_width">
                <div id="bodyText1" class="bodyText textContent">
                    @side@
                </div>
            </div>
            <div id="rdiv" class="stdbodyright half_width">
                <textarea name="S@statement@" tabindex="1" class="mainText" id="userInputField" rows="10" style="width: 94%;"></textarea>
                @print@
            </div>
            <div class="clear_all"></div>
        </div>)";
    constexpr std::string_view kPrint =
        R"(<div class="print_link"><a href="../../printable.htm" onclick="show_popup(this,opu_print);return false;">Printable version</a></div>)";
    constexpr std::string_view kScripts = R"(
        <script language="javascript" type="text/javascript" src="../../js/cv_cookie.js"></script>
        <script language="javascript" type="text/javascript" src="../../js/cv_openinput.js"></script>
        <script language="javascript" type="text/javascript">
            @variable@
        </script>)";
    CurrentPage parts{.id = "OpenInp",
                      .alternative = record.stAltContent,
                      .onLoad = ifKept(record, "init();"),
                      .onUnload = ifKept(record, "save();")};
    parts.content.fill(kContent, {{"text", page.html(record.stText)},
                                  {"side", page.html(record.stSideText)},
                                  {"statement", record.iStatement},
                                  {"print", record.bShowPrint != kFalse ? kPrint : ""}});
    parts.scripts.fill(kScripts, {{"variable", variable(record)}});
    return currentPage(page, parts);
}

Lines gWriteHTML_OPEN_INPUT2(const CoursePage& page, const OPEN_INRecord& record) {
    constexpr std::string_view kContent = R"(
        <div id="bodyText1" class="bodyTextID">
            @text@
        </div><br>
        <div id="bodyText2" class="bodyTextID">
            @side@
        </div><br>
        <div id="bodyText3" class="bodyTextID">
        <textarea title="User input" cols="39" rows="10" id="userInputField" class="inputText"  tabindex="1" name="S@statement@" lang="en"></textarea></div>)";
    AccessiblePage parts{.title = "Open Input",
                         .sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .onLoad = ifKept(record, "init();"),
                         .onUnload = ifKept(record, "save();")};
    parts.scripts.fill(R"(
<script language="JavaScript" type="text/javascript" src="../../js/cv_cookie.js"></script>
<script type="text/javascript" language="JavaScript" src="../../js/cv_openinput.js"></script>)");
    parts.variables.add("    ", variable(record));
    parts.content.fill(
        kContent,
        {{"text", page.html(record.stText)}, {"side", page.html(record.stSideText)}, {"statement", record.iStatement}});
    return accessiblePage(page, parts);
}

Lines gWriteHTML_OPEN_INPUT(const CoursePage& page, const OPEN_INRecord& record) {
    constexpr std::string_view kPrint =
        R"html(<a href="javascript:printable()" tabindex="2">Printable version</a>)html";
    ClassicPage parts{.sound = record.stAudio,
                      .onLoad = ifKept(record, "init();") + "setfocus();",
                      .onUnload = ifKept(record, "save();"),
                      .focus = "userInputField"};
    parts.head.fill(R"(
<script>
@variable@
</script>
<script language="JavaScript" src="../../js/cv_cookie.js"></script>
<script language="JavaScript" src="../../js/cv_openinput.js"></script>)",
                    {{"variable", variable(record)}});
    const int width = page.course.backgrounds.iTopWidth;
    const std::string html = page.html(record.stText);
    return classicPageAround(page, parts,
                             filledLines(kClassicBody, {{"width", width - 57},
                                                        {"titles", classicTitles(page)},
                                                        {"innerWidth", width - 74},
                                                        {"text", html},
                                                        {"gap", html.empty() ? "" : "<br /><br />"},
                                                        {"side", page.html(record.stSideText)},
                                                        {"half", width / 2.0 - 67},
                                                        {"print", record.bShowPrint != kFalse ? kPrint : ""}}));
}

}  // namespace modPage_OPEN_IN
