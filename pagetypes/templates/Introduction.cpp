// Introduction and summary: one block of text.
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"

namespace modPage_INTRO {

Lines new_gWriteHTML_INTRO_AND_SUMMARY(const CoursePage& page, const INTRORecord& record) {
    CurrentPage parts{.id = "IntroPage", .alternative = record.stAltContent};
    parts.content.fill(R"(
        <div id="bodyText" class="bodyText textContent">
            @text@
        </div>)",
                       {{"text", page.html(record.stText)}});
    return currentPage(page, parts);
}

Lines gWriteHTML_INTRO_AND_SUMMARY2(const CoursePage& page, const INTRORecord& record) {
    const std::string alternative = page.htmlIfFilled(record.stAltContent, FinalBreaks::Keep);
    AccessiblePage parts{.title = "Introduction and Summary", .sound = record.stAudio};
    parts.content.fill(R"(
        <div id="bodyText" class="bodyTextID">@text@
        </div>)",
                       {{"text", alternative.empty() ? page.html(record.stText) : alternative}});
    return accessiblePage(page, parts);
}

Lines gWriteHTML_INTRO_AND_SUMMARY(const CoursePage& page, const INTRORecord& record) {
    ClassicPage parts{.sound = record.stAudio};
    parts.content.fill(R"(
        <td width="@width@">
        <table width="96%" border="0" cellspacing="0" cellpadding="0" id="table2">
            <tr>
                <td width="96%">
                <div class="mainText" >
                    @text@
                </div></td>
            </tr>
        </table>
        </td>)",
                       {{"width", page.course.backgrounds.iTopWidth - 86}, {"text", page.html(record.stText)}});
    return classicPage(page, parts);
}

}  // namespace modPage_INTRO
