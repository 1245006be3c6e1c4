// Drag and drop: items are sorted onto boards, one for each column. A table of radio buttons is the same exercise.
#include "catalogue/PageStyles.h"
#include "output/Escapes.h"
#include "output/QuestionScripts.h"
#include "pagetypes/QuestionRules.h"
#include "pagetypes/Solutions.h"
#include "pagetypes/Templates.h"
#include "platform/Text.h"

using namespace modPage;

namespace modPage_DRAGDROP {
namespace {

using Items = Records<DRAGDROPItemRecord>;

constexpr std::string_view kContent = R"html(
        <div class="text textContent">
            @question@
        </div>
<div id="dd-container">
        <div id="dd-buckets">
@boards@
        </div>
        <div id="dd-answers">
            <ul class="alist" >
@items@
            </ul>
            <div id="dd-form">
                <div class="button" onclick="submit_answer(this)" id="btn_submit">
                    <img src="@ok@" alt="OK" class="userImage roll_over" id="confirmImg">
                    <img id="vmans" src="@view@" alt="view model answer" class="hidden roll_over">
                </div>
                <div class="button hid_btn" onclick="reset_dd(this)" id="btn_reset">
                    <img src="@reset@" alt="reset" class="userImage roll_over" id="confirmImg">
                </div>
                <div id="feedback" class="text textContent hidden"></div>
            </div>
        </div>
</div>
<div class="dd-altcontainer">
    <div class="dd-table">
        <table border="0" cellspacing="1em" title="This table contains several captions that need to be placed in the correct column by selecting the appropriate radio buttun">
@rows@
        </table>
    </div>
</div>)html";

constexpr std::string_view kBoard = R"(
<div class="@look@ bucket-@height@-height bucket-half-width" id="board@n@">
  <h2>@name@</h2>
  <div class="b_cont">
    <div class="b_top">
        <div class="middle"></div>
    </div> <!-- Round Corner Top -->
    <div class="clear_all"></div>
    <div class="board">
        <div class="middle"><ul id="bucket@n@"></ul></div>
    </div>
    <div class="clear_all"></div>
    <div class="b_bottom">
        <div class="middle">&nbsp;</div>
    </div><!-- Round Corner Bottom -->
    <div class="clear_all"></div>
  </div>
</div>)";

constexpr std::string_view kScripts = R"js(
<script type="text/javascript" src="../../js/yui/build/kq-dragdrop/KQ-DragDrop-min.js"></script>
<script language="javascript" type="text/javascript">
var iQuiz=0,
page_id='@section@_@page@',
correct_answer=[];
@answers@
var count_ans=0,
feedback= {
    correct:'@correct@',
    incorrect1:'@incorrect@',
    finalincorrect:'@final@'
};
    function setStyle(styleName){
        setActiveStyleSheet(styleName);
    }
@variables@
</script>
<script type="text/javascript" language="JavaScript" src="../../js/yui_dd.js" charset="utf-8"></script>)js";

bool hasCaption(const DRAGDROPItemRecord& item) {
    return !text::isBlank(item.stText);
}

bool hasPicture(const DRAGDROPItemRecord& item) {
    return !text::isBlank(item.Image.stFile);
}

// Its picture and its caption.
std::string itemContent(const CoursePage& page, const DRAGDROPItemRecord& item) {
    if (!hasPicture(item)) return page.plain(item.stText);
    return filled(R"(<img title="@alt@" alt="@alt@" width="100%" src="@file@"/>@caption@)",
                  {{"alt", gWriteOutTagText(item.Image.stAlt)},
                   {"file", page.userFile(item.Image.stFile)},
                   {"caption", page.plain(item.stText)}});
}

Lines boards(const CoursePage& page, const DRAGDROPRecord& record) {
    const Board& board = garrBoards[rowOrFirst(record.iPageStyle, garrBoards.size())];
    Lines lines;
    for (int n = 1; n <= record.arrColumns.count(); ++n) {
        lines.fill(kBoard, {{"look", Lines::line(board.bBorderless ? "borderless " : "", board.stClassName)},
                            {"height", record.arrColumns.count() > 2 ? "third" : "half"},
                            {"n", n},
                            {"name", page.plain(record.arrColumns[n - 1].stName)}});
        if (n % 2 == 0) lines.add(R"(  <div class="clear_all"></div>)");
    }
    return lines;
}

Lines tableRows(const CoursePage& page, const DRAGDROPRecord& record, const Items& items) {
    constexpr std::string_view kCaption =
        R"(            <tr id="dd_row@n@"><td class="dd_caption" title="@with@Caption &quot;@caption@&quot;">@item@</td>)";
    constexpr std::string_view kButton =
        R"(<td><input type="radio" id="_dd_elem1" name="dd_rad@n@" title="Place &quot;@caption@&quot; in the &quot;@name@&quot; column" value="@column@"/></td>)";
    Lines lines;
    lines.add(R"(            <tr class="heading"><td>&nbsp;</td>)");
    for (const auto& column : record.arrColumns) lines.last() += "<td>" + page.plain(column.stName) + "</td>";
    lines.last() += "</tr>";
    for (int n = 1; n <= items.count(); ++n) {
        const std::string caption = gWriteOutTagText(items[n].stText);
        lines.fill(kCaption, {{"n", n},
                              {"with", hasPicture(items[n]) ? "Image with " : ""},
                              {"caption", caption},
                              {"item", itemContent(page, items[n])}});
        for (int column = 1; column <= record.arrColumns.count(); ++column) {
            const std::string name = gWriteOutTagText(record.arrColumns[column - 1].stName);
            lines.last() += filled(kButton, {{"n", n}, {"caption", caption}, {"name", name}, {"column", column}});
        }
        lines.last() += "</tr>";
    }
    return lines;
}

// For each column the numbers of its items. A column that stands alone needs none.
Lines answers(const DRAGDROPRecord& record, const Items& items) {
    if (record.arrColumns.count() < 2) return {};
    std::vector<std::vector<std::string>> columns(record.arrColumns.count());
    for (int n = 1; n <= items.count(); ++n) columns[columnOf(record, items[n]) - 1].push_back(std::to_string(n));
    Lines lines;
    for (const auto& numbers : columns) {
        lines.fill(R"(correct_answer[correct_answer.length]=decodeAnswer("@numbers@").split(',');)",
                   {{"numbers", modPage_new::new_encode_answer(text::join(numbers, ","))}});
    }
    return lines;
}

}  // namespace

Lines new_gWriteHTML_DRAG_AND_DROP(const CoursePage& page, const DRAGDROPRecord& record) {
    const Items items = page.items(page.project().arrDRAGDROPItems, [](const auto& item) { return isOffered(item); });
    CurrentPage parts{.id = "DragDrop",
                      .alternative = record.stAltContent,
                      .hidden = gWriteHTML_CheckButtonsFull(page.settings(), record.iLockMode),
                      .isSelectable = false,
                      .sheet = kDragDropSheet};
    const Lines list = filledForEach(R"(                <li id="list@n@">@item@</li>)", items,
                                     [&](const DRAGDROPItemRecord& item, int) -> Holes {
                                         return {{"item", itemContent(page, item)}};
                                     });
    parts.content.fill(kContent, {{"question", page.html(record.stText, FinalBreaks::Keep)},
                                  {"boards", boards(page, record)},
                                  {"items", list},
                                  {"ok", page.course.systemPicture("btn_ok_large")},
                                  {"view", page.course.systemPicture("btn_vmya")},
                                  {"reset", page.course.systemPicture("btn_reset")},
                                  {"rows", tableRows(page, record, items)}});

    // The script gives a second attempt whenever there is a final feedback.
    const auto inScript = [&](std::string_view richText) {
        return escapes::singleQuotedScript(page.htmlIfFilled(richText));
    };
    parts.scripts.fill(kScripts, {{"section", page.section},
                                  {"page", page.number},
                                  {"answers", answers(record, items)},
                                  {"correct", inScript(record.stFeedbackCorrect)},
                                  {"incorrect", inScript(record.stFeedbackIncorrect1)},
                                  {"final", inScript(record.stFeedbackFinalIncorrect)},
                                  {"variables", questionVariables(page, parts.hidden)}});
    return currentPage(page, parts);
}

Lines gWriteHTML_DRAG_AND_DROP2(const CoursePage& page, const DRAGDROPRecord& record) {
    constexpr std::string_view kColumn = R"(
        <div id="column@n@" class="bodyTextID">
        <span class="bold">Column @n@ is: </span><span class="underline">@name@</span><br>
        <br><span class="bold">The correct results are:</span><br>
@items@
        </div>
        <br>)";
    const Items items = page.items(page.project().arrDRAGDROPItems, hasCaption);
    AccessiblePage parts{.sound = record.stAudio,
                         .alternative = record.stAltContent,
                         .content = accessibleQuestion(page, page.html(record.stText, FinalBreaks::Keep))};
    for (int n = 1; n <= record.arrColumns.count(); ++n) {
        Lines own;
        for (const DRAGDROPItemRecord& item : items) {
            if (columnOf(record, item) == n) own.add("        ", page.plain(item.stText), "<br>");
        }
        parts.content.fill(kColumn, {{"n", n}, {"name", page.plain(record.arrColumns[n - 1].stName)}, {"items", own}});
    }
    parts.content.addAll(accessibleResponse(page.html(record.stFeedbackCorrect)));
    return accessiblePage(page, parts);
}

}  // namespace modPage_DRAGDROP
