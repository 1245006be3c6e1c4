#include "pagetypes/Choices.h"

#include "output/QuestionScripts.h"

using namespace modPage;

namespace {

constexpr std::string_view kCurrentContent = R"(
        <div id="bodyText2" class="bodyTextID textContent">
          <p>
             @question@
          </p>
        </div><br/>
<div class="max_width img_right">
@picture@
<div class="left_part">
        <ul class="no_bullets @listClass@" id="options">
@options@
        </ul>
        <div class="form" style="text-align: left; padding-left: 10px;">
            <img name="confirm" id="confirm" class="userImage" accesskey="u" alt="OK - Click to submit your answer" title="OK - Click to submit your answer" src="@ok@">
        </div>
        <div id="feedback_panel" class="textContent">
        </div>
        <div id="feedback_holder" class="hidden">
@feedback@
        </div>
</div>
</div>)";

constexpr std::string_view kCurrentScripts = R"js(
<script type="text/javascript" src="../../js/yui/build/kq-style/KQ-Style-min.js"></script>
<script src="../../js/yui_stylise.js" type="text/javascript" language="javascript"></script>
<script src="../../js/@script@" type="text/javascript" language="javascript"></script>
<script type="text/javascript">
@attempts@
var page_ans= "@answer@";
var Y=YUI({@loader@}).use('node','plugin','node-event-simulate','stylise', function(Y) {
    Y.one('#options').plug(Y.Plugin.Brisa.Stylise,{
        input_images:{
            checked:{
                src:'@checked@'
            },
            unchecked:{
                src:'@unchecked@'
            }
        },
        inputType:'@input@'
    });
    Y.one('#confirm').on('click',function(e){
        iQuiz=1;
        if(checkAnswer()){
            if(correctResponse)iQuiz=2;
            e.target.addClass('hidden');
            if(window.parent && typeof window.parent.form_buttons != 'undefined'){@finish@}
        }
    });
});
@variables@
</script>)js";

constexpr std::string_view kClassicContent = R"html(
        <td width="@width@" align="left" valign="top">
        @question@
        <table width="100%" border="0" cellspacing="12" cellpadding="0" id="table2" height="168">
            <tr valign="top">
                <td width="@textPercent@%">
<table cellpadding="3" cellspacing="0" border="0" valign="top" id="table3" width="@optionsWidth@">
@options@
</table>
                <p>
    <span onClick="checkAnswer(); this.blur();">
    <img name="confirm" id="confirm" class="userImage" alt="OK" src="../../images/system/btn_ok.png"></span></p>
                </td>
                <td width="@picturePercent@%">
                @picture@
                </td>
            </tr>
        </table>
        <div style="position:relative">
@feedback@
        </div>
        &nbsp;</td>)html";

Lines currentQuestionPicture(const CoursePage& page, const PageImage& image) {
    const std::string picture = page.narrowPicture(image);
    if (picture.empty()) return {};
    return filledLines(R"(
<div class="right_part">
        <div id="bodyTextImg" class="bodyTextID">
        @picture@
        </div><br>
</div>)",
                       {{"picture", picture}});
}

Lines currentOptions(const Records<std::string>& texts, std::string_view input) {
    constexpr std::string_view kOption =
        R"(          <li><input type="@input@" name="options" id="option@n@" value="@n@"/><label for="option@n@" >@text@</label></li>)";
    return filledForEach(kOption, texts, [&](const std::string& text, int) -> Holes {
        return {{"input", input}, {"text", text}};
    });
}

Lines classicOptions(const CoursePage& page, const Records<std::string>& texts, std::string_view mark) {
    constexpr std::string_view kRow = R"html(
<tr>
<td width="15" align="left" valign="top"><a onFocus="this.blur()" href="javascript:optionClicked(@n@)">
<img border="0" src="../../images/system/@mark@_n.png" id="option@n@" name="option@n@"></a></td>
<td width="@width@" class="option" align="left" valign="top"><a onFocus="this.blur()" style="text-decoration:none; color:black" href="javascript:optionClicked(@n@)">
<div style="position:relative" class="mainText" id="option@n@Text" name="option@n@Text">
               @text@
</div></a></td>
</tr>)html";
    return filledForEach(kRow, texts, [&](const std::string& text, int) -> Holes {
        return {{"mark", mark}, {"width", page.course.backgrounds.iTopWidth}, {"text", text}};
    });
}

}  // namespace

void addCurrentChoices(CurrentPage& parts, const CoursePage& page, const ChoiceKind& kind,
                       const ChoiceQuestion& question, std::string_view attempts) {
    const std::string unchecked = page.course.systemPicture(Lines::line(kind.mark, "_n"));
    // Only the page's last script names this picture, which would cost the learner one more trip to the server.
    if (!unchecked.ends_with('/')) parts.head.add(R"(<link rel="preload" as="image" href=")", unchecked, R"(">)");
    parts.onLoad = gWriteHTML_WriteOutImageEffects(parts.head, effectOf(question.image));
    parts.content.fill(kCurrentContent, {{"question", question.text},
                                         {"picture", currentQuestionPicture(page, question.image)},
                                         {"listClass", kind.listClass},
                                         {"options", currentOptions(question.options, kind.input)},
                                         {"ok", page.course.systemPicture("btn_ok")},
                                         {"feedback", question.feedback}});
    parts.scripts.fill(kCurrentScripts, {{"script", kind.script},
                                         {"attempts", attempts},
                                         {"answer", modPage_new::new_encode_answer(question.answer)},
                                         {"loader", kind.loader},
                                         {"checked", page.course.systemPicture(Lines::line(kind.mark, "_d"))},
                                         {"unchecked", unchecked},
                                         {"input", kind.input},
                                         {"finish", kind.finish},
                                         {"variables", questionVariables(page, parts.hidden)}});
}

void addClassicChoices(ClassicPage& parts, const CoursePage& page, const ChoiceKind& kind,
                       const ChoiceQuestion& question, const Lines& script) {
    const ColumnLayout columns =
        gWriteHTML_GetColumnDimensions(text::trim(question.image.stFile), page.course.folders.ImagesUser);
    const int width = columns.TableWidth - 10;
    const std::string picture = page.picture(question.image, {.Width = columns.ImageWidth});

    parts.height = 326;
    parts.head.addAll(script);
    modPage_QUIZRESULTS::gWriteHTML_WriteOutQuizText(parts.head, parts.hidden, page.question);
    parts.head.add("</script>");
    parts.onLoad = "initialise();" + gWriteHTML_WriteOutImageEffects(parts.effects, effectOf(question.image));
    parts.content.fill(kClassicContent, {{"width", width},
                                         {"question", question.text},
                                         {"textPercent", columns.TextPercent},
                                         {"optionsWidth", width - columns.ImageWidth},
                                         {"options", classicOptions(page, question.options, kind.mark)},
                                         {"picturePercent", columns.ImagePercent},
                                         {"picture", picture.empty() ? "" : "&nbsp;" + picture},
                                         {"feedback", question.feedback}});
    parts.behind.fill(R"(
<p>&nbsp;</p>
<script language="javascript">
aString="@answer@";
</script>)",
                      {{"answer", question.answer}});
}
