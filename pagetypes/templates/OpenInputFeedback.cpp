// Open input feedback: two columns that the page's script fills with the learner's statements. Without a statement the
// left one shows the designer's text.
#include "catalogue/Colours.h"
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"

namespace modPage_OPENFEED {
namespace {

std::string loadScript(const OPENFEEDRecord& record) {
    return Lines::line("writeInput(", record.iStatement1, ",", record.iStatement2, ");");
}

std::string statement(int number, std::string_view styleClass) {
    return filled(R"(<div id="statement@n@Text" class="@class@"></div>)", {{"n", number}, {"class", styleClass}});
}

std::string leftColumn(const CoursePage& page, const OPENFEEDRecord& record, std::string_view styleClass) {
    if (record.iStatement1 > 0) return statement(record.iStatement1, styleClass);
    return filled(R"(<div class="@class@">@text@</div>)",
                  {{"class", styleClass}, {"text", page.html(record.stColumnText1)}});
}

// White letters stand out more than black ones below a fifth of white's luminance.
bool isDark(Long colour) {
    const int red = colour & 0xFF, green = colour >> 8 & 0xFF, blue = colour >> 16 & 0xFF;
    return red * red * 0.21 + green * green * 0.72 + blue * blue * 0.07 < 0.2 * 255 * 255;
}

// The sheets write black on a coloured column, unless it brings an ink of its own.
std::string background(Integer iBackground, Long colour) {
    if (iBackground <= 0) return "inherit";
    return modColour::gConvertColourSpecVB_HTML(colour) + (isDark(colour) ? ";--ink:#FFF;--link:#9ECBFF" : "");
}

}  // namespace

Lines new_gWriteHTML_OPEN_INPUT_FEEDBACK(const CoursePage& page, const OPENFEEDRecord& record) {
    constexpr std::string_view kContent = R"(
        <div class="bodyTextID textContent">
            @text@
        </div>
        <br><div id="column_wrap">
        <div id="lcol" class="stdbodyleft half_width" style="background-color:@leftColour@" >
            <div id="columnHeader1" class="columnHeader" style="display:block">
                @leftTitle@
            </div>
            @left@
        </div>
        <div id="rcol" class="stdbodyright half_width" style="background-color:@rightColour@">
            <div id="columnHeader2" class="columnHeader" style="display:block">
                @rightTitle@
            </div>
            @right@
        </div>
        <div class="clear_all"></div></div>)";
    constexpr std::string_view kClass = "bodyText textContent";
    // The semicolon matters: the first page of a section that stands alone gets one more call.
    CurrentPage parts{
        .id = "OpenInp", .alternative = record.stAltContent, .onLoad = loadScript(record) + "balanceDivs();"};
    parts.content.fill(kContent, {{"text", page.html(record.stText)},
                                  {"leftColour", background(record.iBackground1, record.lngColour1)},
                                  {"leftTitle", page.plain(record.stTitle1)},
                                  {"left", leftColumn(page, record, kClass)},
                                  {"rightColour", background(record.iBackground2, record.lngColour2)},
                                  {"rightTitle", page.plain(record.stTitle2)},
                                  {"right", statement(record.iStatement2, kClass)}});
    parts.scripts.fill(R"(
        <script language="javascript" type="text/javascript" src="../../js/cv_cookie.js"></script>
        <script language="javascript" type="text/javascript" src="../../js/cv_openinputfeedback.js"></script>)");
    return currentPage(page, parts);
}

Lines gWriteHTML_OPEN_INPUT_FEEDBACK2(const CoursePage& page, const OPENFEEDRecord& record) {
    constexpr std::string_view kContent = R"(
        <div id="bodyText1" class="bodyTextID">
            @text@
        </div><br>
        <div class="columnHeader">@leftTitle@</div>
        @left@<br>
        <div class="columnHeader">@rightTitle@</div>
        @right@)";
    AccessiblePage parts{.sound = record.stAudio, .alternative = record.stAltContent, .onLoad = loadScript(record)};
    parts.scripts.fill(R"(
<script language="JavaScript" type="text/javascript" src="../../js/cv_cookie.js"></script>
<script type="text/javascript" language="JavaScript" src="../../js/cv_openinputfeedback.js"></script>)");
    parts.content.fill(kContent, {{"text", page.html(record.stText)},
                                  {"leftTitle", page.plain(record.stTitle1)},
                                  {"left", leftColumn(page, record, "bodyTextID")},
                                  {"rightTitle", page.plain(record.stTitle2)},
                                  {"right", statement(record.iStatement2, "bodyTextID")}});
    return accessiblePage(page, parts);
}

}  // namespace modPage_OPENFEED
