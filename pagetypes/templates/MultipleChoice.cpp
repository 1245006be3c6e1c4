// Multiple choice question with feedback: one answer is chosen, and each has its own response.
#include "output/QuestionScripts.h"
#include "pagetypes/Choices.h"
#include "pagetypes/Templates.h"

using namespace modPage;

namespace modPage_MCQ {
namespace {

Choices<MCQItemRecord> answersOf(const CoursePage& page) {
    return choicesOf(page, page.project().arrMCQItems);
}

// The response to each answer, then the one to the last wrong attempt, each in the form `block`.
Lines responses(const CoursePage& page, const MCQRecord& record, const Records<MCQItemRecord>& answers,
                std::string_view block) {
    Lines lines;
    for (int i = 1; i <= answers.count(); ++i) {
        lines.fill(block, {{"id", Lines::line("feedbackText", i)}, {"text", page.html(answers[i].stFeedback)}});
    }
    lines.fill(block, {{"id", "finalFeedback"}, {"text", page.html(record.stFinalFeedback)}});
    return lines;
}

}  // namespace

Lines new_gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK(const CoursePage& page, const MCQRecord& record) {
    constexpr std::string_view kContent = R"(
        <div id="bodyText2" class="bodyTextID textContent">
          <p>
             @question@
          </p>
        </div><br/>
<div class="max_width img_right">
@picture@
<div class="left_part">
        <ul class="no_bullets mcq_ul" id="options">
@options@
        </ul>
        <div class="form" style="text-align: left; padding-left: 10px;">
            <img name="confirm" id="confirm" class="userImage" accesskey="u" alt="OK - Click to submit your answer" title="OK - Click to submit your answer" src="@ok@">
        </div>
        <div id="feedback_panel" class="textContent">
        </div>
        <div id="feedback_holder" class="hidden">
@responses@
        </div>
</div>
</div>)";
    constexpr std::string_view kOption =
        R"(          <li><input type="radio" name="options" id="option@n@" value="@n@"/><label for="option@n@" >@text@</label></li>)";
    constexpr std::string_view kScripts = R"js(
<script type="text/javascript" src="../../js/yui/build/kq-style/KQ-Style-min.js"></script>
<script src="../../js/yui_stylise.js" type="text/javascript" language="javascript"></script>
<script src="../../js/yui_multiplechoice.js" type="text/javascript" language="javascript"></script>
<script type="text/javascript">
maxAttempts = @attempts@;
var page_ans= "@answer@";
var Y=YUI({filter:'min',bootstrap:true}).use('node','plugin','node-event-simulate','stylise', function(Y) {
    Y.one('#options').plug(Y.Plugin.Brisa.Stylise,{
        input_images:{
            checked:{
                src:'@checked@'
            },
            unchecked:{
                src:'@unchecked@'
            }
        },
        inputType:'radio'
    });
    Y.one('#confirm').on('click',function(e){
        iQuiz=1;
        if(checkAnswer()){
            if(correctResponse)iQuiz=2;
            e.target.addClass('hidden');
            if(window.parent && typeof window.parent.form_buttons != 'undefined'){if(bHide_Forward){window.parent.cnav.butts_display_finish();}}
        }
    });
});)js";
    const auto answers = answersOf(page);
    CurrentPage parts{.id = "MCQ",
                      .sound = record.stAudio,
                      .soundAs = Sound::Link,
                      .alternative = record.stAltContent,
                      .hidden = gWriteHTML_CheckButtonsFull(page.settings(), record.iLockMode)};
    parts.onLoad = gWriteHTML_WriteOutImageEffects(parts.head, record.Image.iEffect);
    parts.content.fill(kContent, {{"question", page.html(record.stText)},
                                  {"picture", currentQuestionPicture(page, record.Image)},
                                  {"options", answers.listed(kOption)},
                                  {"ok", page.course.systemPicture("btn_ok")},
                                  {"responses", responses(page, record, answers.items, kCurrentFeedback)}});
    parts.scripts.fill(kScripts, {{"attempts", record.iMaxAttempts + 1},
                                  {"answer", modPage_new::new_encode_answer(answers.rightOnes("_"))},
                                  {"checked", page.course.systemPicture("radio_d")},
                                  {"unchecked", page.course.systemPicture("radio_n")}});
    modPage_new::gWriteHTML_WriteOutQuizText(parts.scripts, parts.hidden, page.question);
    parts.scripts.add("</script>");
    return currentPage(page, parts);
}

// The question cannot be answered here: the page lists the answers and tells the right one.
Lines gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK2(const CoursePage& page, const MCQRecord& record) {
    constexpr std::string_view kAnswers = R"(
        <div id="answers" class="bodyTextID">
@answers@
        </div>
        <br>
        <div id="responses" class="bodyTextID">
        <p>@verdict@</p>
        <p><span class="bold">The Correct response is:</span> @response@</p>
        </div>)";
    constexpr std::string_view kAnswer =
        R"(        <span class="bold">Answer</span> @n@ <span class="bold"> is: </span>@text@<br>)";

    const auto answers = answersOf(page);
    std::string verdict = R"(<span class="bold">There is no Correct Answer</span>)", response;
    if (!answers.right.empty()) {
        const int first = answers.right.front();
        verdict = Lines::line(R"(<span class="bold">The Correct Answer is:</span> Answer )", answers.rightOnes("_"),
                              " - ", answers.texts[first]);
        response = page.html(answers.items[first].stFeedback);
    }
    AccessiblePage parts{.title = "Home Page",
                         .sound = record.stAudio,
                         .alternative = page.html(record.stAltContent, FinalBreaks::Keep),
                         .content = accessibleQuestion(page, record.stText, record.Image)};
    parts.content.fill(kAnswers, {{"answers", answers.listed(kAnswer)}, {"verdict", verdict}, {"response", response}});
    return accessiblePage(page, parts);
}

Lines gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK(const CoursePage& page, const MCQRecord& record) {
    constexpr std::string_view kContent = R"html(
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
@responses@
        </div>
        &nbsp;</td>)html";
    const auto answers = answersOf(page);
    const ColumnLayout columns =
        gWriteHTML_GetColumnDimensions(text::trim(record.Image.stFile), page.course.folders.ImagesUser);
    const int width = columns.TableWidth - 10;
    const std::string picture = page.picture(record.Image, {.Width = columns.ImageWidth});

    ClassicPage parts{.sound = record.stAudio,
                      .hidden = gWriteHTML_CheckButtons(page.settings(), record.bLockForward),
                      .height = 326};
    parts.head.fill(R"(
<script language="JavaScript" src="../../js/cv_multiplechoicewithfeedback.js"></script>
<script>
maxAttempts = @attempts@;)",
                    {{"attempts", record.iMaxAttempts + 1}});
    modPage_QUIZRESULTS::gWriteHTML_WriteOutQuizText(parts.head, parts.hidden, page.question);
    parts.head.add("</script>");
    parts.onLoad = "initialise();" + gWriteHTML_WriteOutImageEffects(parts.effects, record.Image.iEffect);
    parts.content.fill(kContent, {{"width", width},
                                  {"question", page.html(record.stText)},
                                  {"textPercent", columns.TextPercent},
                                  {"optionsWidth", width - columns.ImageWidth},
                                  {"options", classicOptions(page, answers.texts, "radio_n.png")},
                                  {"picturePercent", columns.ImagePercent},
                                  {"picture", picture.empty() ? "" : "&nbsp;" + picture},
                                  {"responses", responses(page, record, answers.items, kClassicFeedback)}});
    parts.behind.fill(R"(
<p>&nbsp;</p>
<script language="javascript">
aString="@answer@";
</script>)",
                      {{"answer", answers.rightOnes("_")}});
    parts.behind.addAll(blankLines(record.iBlankLines));
    return classicPage(page, parts);
}

}  // namespace modPage_MCQ
