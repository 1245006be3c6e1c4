// Text only: two columns of text.
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"

namespace modPage_TEXT {

Lines new_gWriteHTML_TEXT_ONLY(const CoursePage& page, const TEXTRecord& record) {
    constexpr std::string_view kColumn = R"(
        <div class="stdbody@side@ half_width">
            <div id="columnHeader@n@" class="columnHeader">
                Item @n@:
            </div>
            <div id="bodyText@n@" class="bodyText textContent">
                @text@
            </div>
        </div>)";
    CurrentPage parts{.id = "Text Only", .alternative = record.stAltContent};
    parts.content.fill(kColumn, {{"side", "left"}, {"n", 1}, {"text", page.html(record.stText1)}});
    parts.content.fill(kColumn, {{"side", "right"}, {"n", 2}, {"text", page.html(record.stText2)}});
    parts.content.add(R"(        <div class="clear_all"></div>)");
    return currentPage(page, parts);
}

Lines gWriteHTML_TEXT_ONLY2(const CoursePage& page, const TEXTRecord& record) {
    AccessiblePage parts{.sound = record.stAudio, .alternative = record.stAltContent};
    parts.content.addAll(accessibleColumn(1, "Item 1:", page.html(record.stText1)));
    parts.content.addAll(accessibleColumn(2, "Item 2:", page.html(record.stText2), ColumnEnd::Page));
    return accessiblePage(page, parts);
}

Lines gWriteHTML_TEXT_ONLY(const CoursePage& page, const TEXTRecord& record) {
    ClassicPage parts{.sound = record.stAudio};
    parts.content.fill(R"(
        <td width="@width@">
        <table width="100%" border="0" cellspacing="0" cellpadding="0" id="table2">
            <tr>
                <td width="48%" valign="top">
                <div class="mainText" >
                    @left@
                    <p></p>
                </div>
                </td><td width="4%"></td><td width="48%" valign="top">
                <div class="mainText" >
                    @right@
                    <p></p>
                </div>
                </td>
            </tr>
        </table>
        </td>)",
                       {{"width", page.course.backgrounds.iTopWidth - 65},
                        {"left", page.html(record.stText1)},
                        {"right", page.html(record.stText2)}});
    return classicPage(page, parts);
}

}  // namespace modPage_TEXT
